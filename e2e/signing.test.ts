import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { placeOf } from './support/placeOf.ts'
import { resizeTo } from './support/resizeTo.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T09:00', as: 'phuong.do' })

const comment = (page: Page) => page.getByPlaceholder('Nhập ý kiến')
const bodies = (path: string) => app.bodies(`sign/v1.0/${path}`)
const refusal = (errorCode: string, message: string, data: object | null = null) => ({
  errorCode,
  message,
  isSecurity: false,
  data: data && JSON.stringify(data),
})

/** Opens a text from the list of those that wait for the person's signature. */
async function openText(page: Page, number: number) {
  await page.getByRole('button', { name: new RegExp(`^${number} - `) }).click()
  await button(page, 'Từ chối').waitFor()
}

async function openForm(page: Page, number: number) {
  await openText(page, number)
  await button(page, 'Ký duyệt').last().click()
  await comment(page).waitFor()
}

async function openList(page: Page, tab = 'Ký duyệt') {
  const isPhone = (page.viewportSize()?.width ?? 0) < 600
  if (isPhone) await button(page, 'Ký điện tử').click()
  await button(page, tab).first().click()
}

test('a leader answers, comments and signs once, and the text leaves the list', async () => {
  const page = await app.open()
  await openList(page)
  await openForm(page, 9011)
  const sign = button(page, 'Ký duyệt').last()
  await sign.click()
  await page.getByText('Đ/c chưa chọn lựa chọn ký [Mã lỗi: 3636]').waitFor()
  await page.getByLabel('Đồng ý, có ý kiến').check()
  await comment(page).fill('   ')
  await sign.click()
  await page.getByText('Với lựa chọn ký "Đồng ý, có ý kiến" bắt buộc phải nhập ý kiến').waitFor()
  await button(page, /^Hình thức ký/).click()
  expect(await page.getByLabel('Ký bằng SIM CA').isDisabled()).toBe(true)
  await expectAccessible(page)
  expect(await bodies('approve')).toEqual([])

  await app.replies({
    path: 'sign/v1.0/approve',
    reply: refusal('ICA-19', '', {
      errorCode: 'ICA-19',
      message: 'Chứng thư số hết hạn',
      reason: ['Hết hạn ngày 01/03', 'Đã bị thu hồi'],
      solution: [],
    }),
  })
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await comment(page).fill('  ok  ')
  await sign.click()
  await button(page, 'Xem chi tiết').click()
  await page.getByText('Đã bị thu hồi').waitFor()
  await expectAccessible(page)
  await page.goBack()
  expect(await comment(page).inputValue()).toBe('  ok  ')

  await app.forget()
  await sign.dblclick()
  await told(page, 'Đã ký thành công')
  expect(await bodies('approve')).toEqual([
    {
      ...{ signType: 1, comment: 'ok', textId: 9011, voteResult: 2 },
      ...{ deviceId: null, caInfoId: null, files: [] },
    },
  ])
  await page.goBack()
  await button(page, 'Chờ ký (44)').waitFor()
  expect(await page.getByText('9011 - ').count()).toBe(0)
})

test('if it is unclear whether a text was signed, the message names it, and the form keeps its values', async () => {
  const page = await app.open({ size: 'tablet' })
  await openList(page)
  await openForm(page, 9011)
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await comment(page).fill('Đồng ý trình')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    button(page, 'Đính kèm tệp')
      .click()
      .then(() => button(page, 'Chọn tệp').click()),
  ])
  await chooser.setFiles({ name: 'Góp ý.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') })
  await page.getByText('Góp ý.pdf').waitFor()
  const sign = button(page, 'Ký duyệt').last()
  const lists = await app.requests('sign/v1.0/home/list-approval-sign')

  await app.replies({ path: 'sign/v1.0/approve', isLost: true })
  await sign.click()
  await told(
    page,
    'Chưa rõ văn bản đã được ký hay chưa. Vui lòng kiểm tra lại danh sách.\n' +
      (await page.getByRole('heading', { name: /^9011 - / }).innerText()),
  )
  await comment(page).waitFor({ state: 'detached' })
  await expect.poll(() => app.requests('sign/v1.0/home/list-approval-sign')).toHaveLength(lists.length + 1)
  await expectAccessible(page)

  // The text is still open, and its form has kept all values. Meanwhile the author has withdrawn the text.
  await sign.click()
  expect(await comment(page).inputValue()).toBe('Đồng ý trình')
  expect(await page.getByLabel('Đồng ý', { exact: true }).isChecked()).toBe(true)
  await page.getByText('Góp ý.pdf').waitFor()
  await app.replies({ path: 'sign/v1.0/approve', reply: refusal('4002', 'Văn bản đã được thu hồi') })
  await sign.click()
  await told(page, 'Văn bản đã được thu hồi')
  await comment(page).waitFor({ state: 'detached' })
  await page.getByRole('heading', { name: /^9011 - / }).waitFor()
})

test('a text whose files have changed can only be signed after people have seen them', async () => {
  const page = await app.open()
  await openList(page)
  await openForm(page, 9011)
  const sign = button(page, 'Ký duyệt').last()
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await comment(page).fill('Đồng ý trình')
  const files = JSON.stringify({ textAttachment: [{ name: 'Phương án mới.pdf', path: 'new' }] })
  const reply = { errorCode: '000', message: '', isSecurity: false, data: files }
  await app.replies({ path: 'text/v1.0/detail-attach-by-id', reply, times: 4 })
  await sign.click()
  await told(page, 'Nội dung này vừa được thay đổi. Vui lòng kiểm tra lại.')
  await page.getByText('Phương án mới.pdf').waitFor()
  expect(await bodies('approve')).toEqual([])

  await sign.click()
  expect(await comment(page).inputValue()).toBe('Đồng ý trình')
  await sign.click()
  await told(page, 'Đã ký thành công')
})

test('the last signer can reject a text in the same form, and blanks in the comment are kept', async () => {
  const page = await app.open()
  await openList(page)
  await app.replies({
    path: 'text/v1.0/find-sign-type',
    reply: { errorCode: '000', message: '', data: '[4]' },
  })
  await openForm(page, 9012)
  expect(await page.getByText('Lựa chọn ký').count()).toBe(0)
  // The bank requires a way of signing that the application doesn't have. People can still reject the text.
  await page.getByText('Văn bản yêu cầu hình thức ký mà ứng dụng chưa hỗ trợ.').waitFor()
  expect(await button(page, 'Ký duyệt').last().isDisabled()).toBe(true)
  const reject = button(page, 'Từ chối').last()
  await comment(page).fill('  ')
  await reject.click()
  await page.getByText('Vui lòng nhập lý do từ chối.').waitFor()
  await expectAccessible(page)
  expect(await bodies('reject')).toEqual([])
  await comment(page).fill('x'.repeat(1901))
  await page.getByText('Ý kiến (0)').waitFor()
  await comment(page).fill(' Sai số ')
  await reject.click()
  await told(page, 'Đã từ chối văn bản.')
  expect(await bodies('reject')).toEqual([{ comment: ' Sai số ', textId: 9012, files: [] }])
})

test("the tablet's panel keeps all its values while people look for a template", async () => {
  const page = await app.open({ size: 'tablet' })
  await openList(page)
  await openForm(page, 9011)
  await button(page, 'Chọn mẫu').click()
  await button(page, /Đồng ý với đề xuất/).click()
  await comment(page).fill('Đồng ý, đề nghị triển khai ngay')
  const chooser = page.waitForEvent('filechooser')
  const attach = button(page, 'Đính kèm tệp')
  const left = (await attach.boundingBox())?.x
  await attach.click()
  await button(page, 'Chọn tệp').click()
  const name = `Góp ý ${'về phương án phân bổ ngân sách '.repeat(5)}.pdf`
  await (await chooser).setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF') })
  await page.getByText(name).waitFor()
  // The long name of the file doesn't move the button.
  expect((await attach.boundingBox())?.x).toBe(left)
  await expectAccessible(page)

  await button(page, 'Chọn mẫu').click()
  await button(page, /Đồng ý với đề xuất/).waitFor()
  await expectAccessible(page)
  await page.keyboard.press('Escape')
  await page.setViewportSize({ width: 834, height: 1194 })
  await page.locator('[data-turns]').waitFor()
  expect(await comment(page).inputValue()).toBe('Đồng ý, đề nghị triển khai ngay')
  await page.getByText(name).waitFor()
  await page.setViewportSize({ width: 1194, height: 834 })

  await comment(page).fill('x'.repeat(1901))
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await button(page, 'Ký duyệt').last().click()
  await told(page, 'Ý kiến không được vượt quá 1900 ký tự')
  expect(await bodies('approve')).toEqual([])
  await comment(page).fill('ok')
  await button(page, 'Ký duyệt').last().click()
  await expect.poll(() => bodies('approve')).toMatchObject([{ files: [{ fileName: name }] }])
})

test.each(['phone', 'tablet'] as const)(
  'on the %s a reload asks before it loses a comment, and closing the form keeps it',
  async (size) => {
    const page = await app.open({ size })
    await openList(page)
    await openForm(page, 9011)
    await comment(page).fill('Đồng ý')
    const question = page.waitForEvent('dialog')
    void page.evaluate(() => location.reload())
    expect((await question).type()).toBe('beforeunload')
    await (await question).dismiss()
    await button(page, size === 'phone' ? 'Hủy' : 'Đóng')
      .last()
      .click()
    await comment(page).waitFor({ state: 'detached' })
    await button(page, 'Ký duyệt').last().click()
    expect(await comment(page).inputValue()).toBe('Đồng ý')
  },
)

test('people who have begun a comment can call somebody, without a question about leaving the page', async () => {
  const page = await app.open({ size: 'tablet' })
  const asked: string[] = []
  page.on('dialog', async (question) => {
    asked.push(question.type())
    await question.dismiss()
  })
  await openList(page)
  await openForm(page, 9011)
  await comment(page).fill('Đồng ý')
  await button(page, 'Danh bạ').click()
  await button(page, /^Gọi/).first().click()
  expect(asked).toEqual([])
  // After the phone call, people are still asked before the page reloads.
  void page.evaluate(() => location.reload())
  await expect.poll(() => asked).toEqual(['beforeunload'])
})

test('people who check and then review a text see the right name for each step, on every device', async () => {
  const [phone, tablet] = [
    await app.open({ as: 'hanh.ta' }),
    await app.open({ as: 'hanh.ta', size: 'tablet' }),
  ]
  const [check, review] = ['Kiểm soát thể thức', 'Ý kiến trợ lý']
  for (const page of [phone, tablet]) {
    await openList(page, check)
    await openText(page, 499890)
    await button(page, check).last().click()
    await page.getByLabel('Đồng ý', { exact: true }).check()
    await comment(page).fill('Đúng thể thức')
  }
  await app.loseAnswer('sign/v1.0/approve')
  await button(phone, check).last().click()
  await told(phone, 'Đã ký thành công')
  // The next step is offered with its own name, and begins with an empty comment.
  await button(phone, review).click()
  expect(await comment(phone).inputValue()).toBe('')

  await button(tablet, check).last().click()
  await told(tablet, 'Văn bản đang chờ đồng chí xử lý ở bước khác. Đồng chí vui lòng xem lại.')
  await button(tablet, review).waitFor()
  expect(await bodies('approve')).toHaveLength(1)
})

test('ticked texts are signed together, on the phone no more than the bank allows', async () => {
  const page = await app.open()
  await openList(page)
  const search = async (keyword: string) => {
    await page.getByRole('textbox', { name: 'Tìm kiếm văn bản' }).last().fill(keyword)
    await page.keyboard.press('Enter')
  }
  await search('9011')
  await button(page, 'Chờ ký (1)').waitFor()
  // People first select among the results of a search, and then among all texts.
  await button(page, 'Chọn nhiều văn bản').click()
  await page.getByLabel('Chọn tất cả').waitFor()
  await search('')
  await page.getByRole('button', { name: /^9012 - / }).waitFor()
  await page.getByLabel('Chọn tất cả').check()
  await button(page, 'Ký tất cả').click()
  await page.getByText('20/45').waitFor()
  await app.replies({ path: 'text/v1.0/sign-type', reply: { ...refusal('000', ''), data: '1' } })
  await button(page, 'Đồng ý').click()
  await page.getByText('Có văn bản không ký được bằng chữ ký số từ xa.').waitFor()
  await button(page, /^Hình thức ký/).click()
  expect(await page.getByLabel('Ký số từ xa').isDisabled()).toBe(true)
  await expectAccessible(page)
  await page.goBack()
  await button(page, 'Ký tất cả').click()
  await button(page, 'Đồng ý').click()
  await button(page, /^Hình thức ký/).click()
  await page.getByLabel('Ký số từ xa').check()
  // The signatures are only sent after the bank has returned each text, which may take long.
  await app.replies({ path: 'text/v1.0/detail-by-id', delay: 1500, times: 20 })
  await button(page, 'Ký tất cả').last().click()
  await told(page, 'Đã ký thành công. 20/20 văn bản')
  const [body] = (await bodies('approve-multiple-sign')) as [{ textIds: readonly string[] }]
  expect(body).toEqual({
    ...{ signType: 3, comment: '', deviceId: '', caInfoId: null },
    textIds: expect.arrayContaining(['9011', '9012']),
  })
  expect(body.textIds).toHaveLength(20)
})

test('a whole list is signed in the background', async () => {
  const page = await app.open()
  await openList(page, 'Ký ủy quyền')
  await button(page, 'Ký toàn bộ danh sách').click()
  await button(page, 'Đồng ý').click()
  await app.replies({ path: 'sign/v1.0/approve-all', reply: refusal('999', 'Hệ thống ký đang bảo trì') })
  const sign = button(page, 'Ký tất cả')
  await sign.click()
  await page.getByText('Hệ thống ký đang bảo trì [Mã lỗi: 999]').waitFor()
  await expectAccessible(page)
  await app.forget()
  await sign.click()
  await told(page, 'Văn bản đang được ký. Kết quả sẽ được thông báo.')
  expect(await bodies('approve-all')).toEqual([
    {
      ...{ signType: 3, comment: '', processSign: 7, isReject: false },
      ...{ fromDate: '2025-12-11', toDate: '2026-03-11', keyword: '' },
      ...{ states: [-10], priorities: [], dataSize: 20, mediaType: 5 },
    },
  ])
  await button(page, 'Trang chủ').click()
  await expect
    .poll(() => toastsOf(page), { timeout: 30_000 })
    .toContainEqual(expect.stringContaining('12/12'))
  await button(page, /^Đã ký\s+35$/).waitFor()
})

const noInk = 'Nét chữ ký quá nhạt nên không nhận được. Đồng chí vui lòng ký bằng bút đậm rồi chụp lại.'

test('people without a signature can take a picture of one, and sign', async () => {
  const page = await app.open({ as: 'hung.dinh' })
  await openList(page)
  await openForm(page, 9015)
  const sign = button(page, 'Ký duyệt').last()
  await sign.click()
  await expectAccessible(page)
  await app.replies({ path: 'sign/v1.0/web/sign-image', isLost: true })
  await button(page, 'Đăng ký ảnh').click()
  await button(page, 'Thử lại').click()
  expect(app.errors.splice(0)).toHaveLength(1)
  await animationsEnd(page)
  // A tap beside the dialog may happen by mistake, so it stays open.
  await page.touchscreen.tap(200, 20)
  await button(page, 'Chụp ảnh').click()
  // The machine has no camera.
  await button(page, 'Chọn ảnh từ thiết bị').waitFor()
  await page.goBack()
  expect(await button(page, 'Xác nhận').isDisabled()).toBe(true)
  await button(page, 'Chụp ảnh').click()
  const choose = async (...greys: number[]) => {
    const chooser = page.waitForEvent('filechooser')
    await button(page, 'Chọn ảnh từ thiết bị').click()
    await (await chooser).setFiles({
      name: 'a.png',
      mimeType: 'image/png',
      buffer: await inGreys(page, greys),
    })
  }
  await choose(255, 200, 140)
  await button(page, 'Dùng ảnh này').click()
  await told(page, noInk)
  await button(page, 'Chụp lại').click()
  await choose(255, 140, 139)
  const photo = page.getByRole('img', { name: 'Ảnh chữ ký' }).last()
  const { middle } = await placeOf(photo)
  const fingers = await fingersOn(page)
  await fingers(
    [
      [middle[0] - 20, middle[1]],
      [middle[0] + 20, middle[1]],
    ],
    [
      [middle[0] - 40, middle[1]],
      [middle[0] + 40, middle[1]],
    ],
  )
  await expectAccessible(page)
  // The frame shows the same part of the picture in a window of another size.
  for (const size of ['tablet', 'phone'] as const) {
    await resizeTo(page, size)
    await expect.poll(() => placeInFrame(photo)).toEqual(['-0.50', '-0.50', '2.00'])
  }
  await button(page, 'Dùng ảnh này').click()
  await button(page, 'Xác nhận').waitFor()
  expect(await inkColours(page.getByRole('img', { name: 'Ảnh chữ ký' }))).toEqual(['139,139,139,255'])
  await button(page, 'Xác nhận').click()
  const question = page.getByRole('dialog').filter({ hasText: 'Tải ảnh chữ ký lên?' }).last()
  await app.replies({ path: 'sign/v1.0/web/upload-sign-image', status: 500 })
  await question.getByRole('button', { name: 'Xác nhận' }).click()
  await told(page, 'Tải file không thành công!')
  await button(page, 'Xác nhận').click()
  await app.loseAnswer('sign/v1.0/web/upload-sign-image')
  await question.getByRole('button', { name: 'Xác nhận' }).click()
  await told(page, 'Đã đăng ký ảnh chữ ký.')
  const upload = { files: 'hung.dinh_20260310_anh1.png' }
  expect(await bodies('web/upload-sign-image')).toEqual([upload, upload])
  expect(await page.getByText('Mã lỗi').count()).toBe(0)
  await sign.click()
  await told(page, 'Đã ký thành công')
})

const ways = {
  'is lost': { isLost: true },
  'comes from a gateway': { status: 504, reply: '<html>504</html>' },
  'is empty': { reply: '' },
  'is a page': { reply: '<html></html>' },
  'is cut off': { reply: '{"errorCode":"000","da' },
}

test.each(Object.entries(ways))('when the answer %s the bank is asked what has happened', async (_, way) => {
  const page = await app.goOn({ size: 'tablet' })
  if (!(await button(page, /^Chờ ký/).count())) await openList(page)
  const title = page.getByRole('heading', { name: /^\d+ - /, level: 2 })
  await button(page, 'Từ chối').waitFor()
  await button(page, 'Ký duyệt').last().click()
  await comment(page).waitFor()
  const agreed = page.getByLabel('Đồng ý', { exact: true })
  if (await agreed.count()) await agreed.check()
  const signed = await title.innerText()
  const told = (await toastsOf(page)).length
  await app.replies({ path: 'sign/v1.0/approve', afterWork: true, ...way })
  await button(page, 'Ký duyệt').last().click()
  await expect.poll(async () => (await toastsOf(page)).slice(told)).toEqual(['Đã ký thành công'])
  await expect.poll(() => title.innerText()).not.toBe(signed)
  expect(await bodies('approve')).toHaveLength(1)
  app.errors.splice(0)
})

/**
 * Makes a picture with a stripe in each of these greys: paper, a light grey, and the darker grey of the ink. An
 * invisible shadow is below the stripes.
 */
async function inGreys(page: Page, greys: readonly number[]) {
  const picture = await page.evaluate((greys) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 520, height: 360 })
    const context = canvas.getContext('2d') as CanvasRenderingContext2D
    context.fillStyle = 'rgb(0 0 0 / 1%)'
    context.fillRect(0, 348, 520, 12)
    for (const [index, grey] of greys.entries()) {
      context.fillStyle = `rgb(${grey} ${grey} ${grey})`
      context.fillRect(0, index * 116, 520, 116)
    }
    return canvas.toDataURL()
  }, greys)
  return Buffer.from(picture.split(',')[1] ?? '', 'base64')
}

/** Returns the corner and the width of a picture, as fractions of its frame. */
const placeInFrame = (photo: Locator) =>
  photo.evaluate((picture) => {
    const [inner, outer] = [picture, picture.parentElement as Element].map((box) =>
      box.getBoundingClientRect(),
    )
    if (!inner || !outer) return []
    const { x, y, width, height } = outer
    return [(inner.x - x) / width, (inner.y - y) / height, inner.width / width].map((part) => part.toFixed(2))
  })

/** Returns the colours of a picture without its transparent paper. */
const inkColours = (picture: Locator) =>
  picture.evaluate(async (image: HTMLImageElement) => {
    await image.decode()
    const { naturalWidth: width, naturalHeight: height } = image
    const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')
    context?.drawImage(image, 0, 0)
    const pixels = context?.getImageData(0, 0, width, height).data ?? []
    const colours = new Set<string>()
    for (let place = 0; place < pixels.length; place += 4) {
      if (pixels[place + 3]) colours.add([...pixels.slice(place, place + 4)].join())
    }
    return [...colours]
  })
