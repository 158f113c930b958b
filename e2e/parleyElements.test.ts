import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { openTryOut, said } from './support/parley.ts'
import { pullDown } from './support/pullDown.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ as: 'anna.b' })

test('rows, menus and round buttons tell what was done', async () => {
  const page = await app.open()
  await openTryOut(page, 'Dòng, danh sách chọn, thanh')
  const result = (text: string) => page.getByText(text, { exact: true }).waitFor()
  await button(page, 'Báo cáo tháng Giữ để chọn').click({ delay: 700 })
  await result('Đã giữ; Hoàn Kiếm; đóng')
  await button(page, 'Báo cáo tháng Giữ để chọn').click()
  await button(page, 'Chi tiết Ba mục').click()
  await result('Đã chạm "Báo cáo tháng"; Hoàn Kiếm; mở')
  await page.getByText('Mục ba').waitFor()
  // One that isn't enabled tells nothing.
  await page.getByText('Không bật').click()

  await button(page, 'Hoàn Kiếm').click()
  const menu = page.getByRole('dialog')
  expect(await menu.getByRole('button', { name: 'Tây Hồ' }).isDisabled()).toBe(true)
  await expectAccessible(page)
  await menu.getByRole('button', { name: 'Cầu Giấy' }).click()
  await result('Đã chạm "Báo cáo tháng"; Cầu Giấy; mở')
  await button(page, 'Thêm nhỏ').click()
  await result('Nút nhỏ; Cầu Giấy; mở')
  await expectAccessible(page)
  const events = (await said(page)).filter(({ type }) => type === 'platform_view')
  expect(events.map(({ message }) => message.method)).toEqual([
    'onLongPress',
    'onTap',
    'onExpansionChanged',
    'onTap',
    'onTap',
    'onChanged',
    'onPressed',
  ])
})

test('pages turn, a slider goes in steps, and a page asks before it closes', async () => {
  const page = await app.open()
  await openTryOut(page, 'Lật trang, thanh trượt, giữ lại')
  await button(page, 'Trang sau').click()
  await page.getByText('Trang đang xem: 2').waitFor()
  await page.getByRole('slider').fill('40')
  await page.getByText('bước 10: 40').waitFor()
  await expectAccessible(page)
  for (const times of [1, 2]) {
    await page.goBack()
    await page.getByText(`Đã hỏi ${times} lần`).waitFor()
  }
  await button(page, 'Đang giữ lại').click()
  await page.goBack()

  await button(page, 'Góp ý mới').click()
  await page.getByLabel('Tiêu đề').fill('Thử')
  await page.goBack()
  await button(page, 'Ở lại').click()
  await button(page, 'Ở lại').waitFor({ state: 'detached' })
  await page.goBack()
  await button(page, 'Bỏ nội dung').click()
  await button(page, 'Mục lục').waitFor()
})

test('pickers answer with what was chosen', async () => {
  const page = await app.open()
  await openTryOut(page, 'Chọn ngày, chọn mục')
  await button(page, 'Ngày của ứng dụng').click()
  await expectAccessible(page)
  await button(page, 'Chọn').click()
  await page.getByText(/^Tấm trượt: .*2024-05-05 00:00:00\.000/).waitFor()
  await button(page, 'Chọn mức').click()
  await page.getByRole('spinbutton').press('ArrowDown')
  await expect.poll(() => page.getByRole('spinbutton').getAttribute('aria-valuetext')).toBe('Vừa')
  await expectAccessible(page)
  await button(page, 'Confirm').click()
  await page.getByText('Mức: {"value":[1]}').waitFor()
})

test('lists draw what is near, headers stay, and a pull asks the script', async () => {
  const page = await app.open()
  await openTryOut(page, 'Danh sách, lưới')
  await page.getByText('Đứng yên', { exact: true }).hover()
  await page.mouse.wheel(0, 100_000)
  await page.getByText('Dòng 300').waitFor()
  expect(await page.getByText(/^Dòng/).count()).toBeLessThan(40)
  const tops = await Promise.all(
    ['Đứng yên', 'Cũng đứng yên'].map(
      async (name) => (await page.getByText(name, { exact: true }).boundingBox())?.y,
    ),
  )
  expect((tops[1] ?? 0) - (tops[0] ?? 0)).toBe(40)
  await expectAccessible(page)
  await button(page, 'Quay lại').click()

  await button(page, 'Mục lục').click()
  await button(page, 'Kéo để tải lại').click()
  // A page that has just opened takes no touch.
  await expect
    .poll(async () => {
      await pullDown(page)
      return page.getByText('Được hỏi: onRefresh').isVisible()
    })
    .toBe(true)
  await page.getByText('Đang tải lại').waitFor()
  await button(page, 'refreshFailed').click()
  await page.getByText('Chưa tải được', { exact: true }).waitFor()
  await page.getByText('Mục 3', { exact: true }).hover()
  await page.mouse.wheel(0, 1000)
  await page.getByText('Được hỏi: onLoading').waitFor()
  await page.getByText('Đang tải thêm').waitFor()
  await button(page, 'loadComplete').click()
  await page.getByText('Mục 10', { exact: true }).waitFor({ state: 'attached' })
  await button(page, 'loadNoData').click()
  await page.getByText('Đã hết').waitFor({ state: 'attached' })
  await expectAccessible(page)
})

test('gestures are told apart, and what the script draws comes back as a picture', async () => {
  const page = await app.open()
  await openTryOut(page, 'Cử chỉ, hình vẽ')
  const place = page.getByText('Thử ở đây')
  await place.click()
  await place.click({ delay: 700 })
  const { x = 0, y = 0 } = (await place.boundingBox()) ?? {}
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + 20, y)
  await page.mouse.move(x + 25, y + 5)
  await page.mouse.up()
  const gestures = async () =>
    (await said(page)).filter(({ type, message }) => type === 'gesture_detector' && message.event !== 'onTap')
  await expect
    .poll(async () => (await gestures()).map(({ message }) => message.event))
    .toEqual(['onLongPressStart', 'onLongPressEnd', 'onPanStart', 'onPanUpdate', 'onPanEnd'])
  expect((await gestures())[3].message).toMatchObject({ dX: 5, dY: 5 })
  await expectAccessible(page)

  await button(page, 'Lấy hình').click()
  const fetched = async () => (await said(page)).find(({ message }) => message.event === 'onFetchImageResult')
  await expect.poll(fetched).toMatchObject({ type: 'custom_paint', message: { seqId: 'hình' } })
  const colours = await page.evaluate(
    async (data) => {
      const picture = new Image()
      picture.src = `data:image/png;base64,${data}`
      await picture.decode()
      const canvas = new OffscreenCanvas(picture.width, picture.height).getContext('2d')
      canvas?.drawImage(picture, 0, 0)
      return [2, 7].map((place) => [...(canvas?.getImageData(place, place, 1, 1).data ?? [])])
    },
    (await fetched()).message.data,
  )
  expect(colours).toEqual([
    [0, 0, 255, 255],
    [0, 0, 0, 0],
  ])
})
