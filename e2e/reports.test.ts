import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { placeOf } from './support/placeOf.ts'
import { resizeTo } from './support/resizeTo.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'
import { takePicture } from './support/takePicture.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'quan.trinh' })

const sizes = ['phone', 'tablet'] as const
type Size = (typeof sizes)[number]

const row = (page: Page, title: string) => page.getByRole('checkbox', { name: title })
const searchField = (page: Page) => page.getByPlaceholder('Tìm kiếm văn bản').filter({ visible: true })
const [search, save] = ['document/v1.0/search', 'report-note/v1.0/save']

const openDocuments = (page: Page) =>
  page
    .getByRole('navigation')
    // The name of the button may contain the number of unread documents.
    .getByRole('button', { name: /^[\d+\s]*Văn bản[\d+\s]*$/ })
    .click()

async function compose(size: Size) {
  const page = await app.open({ size })
  await openDocuments(page)
  await button(page, 'Báo cáo văn bản').click()
  await button(page, 'Bỏ Tổng Giám đốc Hoàng Nhật Minh').waitFor()
  return page
}

async function openDocumentStep(size: Size) {
  const page = await compose(size)
  await app.forget()
  await button(page, 'Tiếp tục').click()
  await row(page, 'Thông báo nghỉ lễ').waitFor()
  return page
}

/** Goes on from the list of documents to the lines of the report. Tablets show both together. */
const toLines = async (page: Page, size: Size) => {
  if (size === 'phone') await button(page, 'Tiếp tục').click()
}
/** Goes on to the last step with a double tap. The second tap must not send the report. */
const toCheck = (page: Page, size: Size) =>
  button(page, size === 'phone' ? 'Xác nhận' : 'Tiếp tục').dblclick()

async function addReceiver(page: Page, userName: string) {
  await page.getByPlaceholder('Chọn người nhận báo cáo').fill(userName)
  await page.getByRole('option', { name: userName }).click()
}

test.each(sizes)('on a %s a report is sent once, as people have composed it', async (size) => {
  const page = await compose(size)
  await expectAccessible(page)
  await button(page, 'Bỏ Phó Tổng Giám đốc Đỗ Lan Phương').click()
  await addReceiver(page, 'hung.dinh')
  await button(page, 'Bỏ Giám đốc Khối Đinh Quang Hùng').waitFor()
  expect((await app.bodies('user/v1.0/users')).at(-1)).toEqual([1005])
  expect((await app.bodies('user/v1.0/info/detail')).at(-1)).toBe(1005)
  await button(page, 'Tiếp tục').click()

  await row(page, 'Thông báo nghỉ lễ').check()
  await row(page, 'Kế hoạch kiểm toán').check()
  await expectAccessible(page)
  await toLines(page, size)
  await expectAccessible(page)
  await button(page, 'Sửa ý kiến Thông báo nghỉ lễ').click()
  await page.getByPlaceholder('Nhập ý kiến kèm theo văn bản').fill(' ok ')
  await expectAccessible(page)
  await button(page, 'Lưu ý kiến').click()
  await button(page, 'Quan trọng Kế hoạch kiểm toán').click()
  // If people untick a document by mistake and tick it again, their input for it is still there.
  if (size === 'phone') await page.goBack()
  await row(page, 'Kế hoạch kiểm toán').uncheck()
  await row(page, 'Kế hoạch kiểm toán').check()
  await toLines(page, size)
  await button(page, 'Lên đầu').nth(1).click()
  await toCheck(page, size)
  await expectAccessible(page)

  // After a refusal, and without a connection, the report stays as it is.
  const failed = 'Gửi báo cáo không thành công'
  await app.replies({ path: save, reply: { errorCode: '500', message: '', data: null } })
  await button(page, 'Gửi báo cáo').click()
  await expect.poll(() => toastsOf(page)).toEqual([failed])
  // Wait, because a tap beside a message doesn't close it while it is still appearing.
  await animationsEnd(page)
  await page.context().setOffline(true)
  await button(page, 'Gửi báo cáo').click()
  await expect.poll(() => toastsOf(page)).toEqual([failed, failed])
  await page.context().setOffline(false)
  app.errors.splice(0)

  // The answer gets lost, but the application finds the result.
  if (size === 'phone') await app.loseAnswer(save)
  await button(page, 'Gửi báo cáo').dblclick()
  await expect.poll(() => toastsOf(page)).toEqual([failed, failed, 'Đã gửi báo cáo'])
  const body =
    '{"employeeTo":[1007],"employeeCC":[1005],"reportDate":"2026-03-10","documentReports":[' +
    '{"documentId":5052,"documentCode":"13/KH","documentTitle":"Kế hoạch kiểm toán","comment":null,"isNote":1,"orderNum":0},' +
    '{"documentId":5051,"documentCode":"12/TB","documentTitle":"Thông báo nghỉ lễ","comment":"ok","isNote":0,"orderNum":1}]}'
  expect((await app.bodies(save)).map((body) => JSON.stringify(body))).toEqual([body, body])

  // The home page also counts the documents of this report, and later those of the next report.
  const atHome = async (count: number) => {
    await button(page, 'Trang chủ').click()
    await page.getByRole('button', { name: `Tổng số ${count}` }).waitFor()
    await openDocuments(page)
  }
  await atHome(30)

  // The next report begins with the same receivers and the last opinion.
  await button(page, 'Báo cáo văn bản').click()
  await button(page, 'Bỏ Giám đốc Khối Đinh Quang Hùng').waitFor()
  expect(await button(page, 'Bỏ Phó Tổng Giám đốc Đỗ Lan Phương').count()).toBe(0)
  await button(page, 'Tiếp tục').click()
  await row(page, 'Thông báo nghỉ lễ').check()
  await toLines(page, size)
  await page.getByText('Ý kiến chuyển: ok').waitFor()
  await toCheck(page, size)
  await button(page, 'Gửi báo cáo').click()
  await atHome(31)
})

test('the receivers of a report are checked, and so is its day', async () => {
  const page = await compose('phone')
  await addReceiver(page, 'anna.b')
  await expect.poll(() => toastsOf(page)).toEqual(['Người này không thuộc đối tượng nhận báo cáo'])
  await addReceiver(page, 'minh.hoang')
  await told(page, 'Người nhận đã là Lãnh đạo nhận báo cáo')
  await app.replies({ path: 'user/v1.0/info/detail', status: 500 })
  await addReceiver(page, 'tung.mac')
  await told(page, 'Không tải được dữ liệu.')
  expect(await button(page, /^Bỏ /).count()).toBe(2)

  await button(page, 'Ngày báo cáo 10/03/2026').click()
  expect(await page.getByRole('dialog').getByText('11', { exact: true }).isDisabled()).toBe(true)
  await page.goBack()
  for (const leader of ['Tổng Giám đốc Hoàng Nhật Minh', 'Phó Tổng Giám đốc Đỗ Lan Phương']) {
    await button(page, `Bỏ ${leader}`).click()
  }
  await button(page, 'Tiếp tục').click()
  await told(page, 'Vui lòng chọn Lãnh đạo nhận báo cáo')
  await page.getByPlaceholder('Chọn Lãnh đạo nhận báo cáo').fill('phuong')
  await page.getByRole('option', { name: 'Đỗ Lan Phương' }).click()
  await button(page, 'Bỏ Phó Tổng Giám đốc Đỗ Lan Phương').waitFor()
})

test('people can reload recipients that have failed', async () => {
  const page = await app.open()
  await openDocuments(page)
  await app.replies({ path: 'report-note/v1.0/filter', status: 500 })
  await button(page, 'Báo cáo văn bản').click()
  await button(page, 'Thử lại').click()
  await button(page, 'Bỏ Tổng Giám đốc Hoàng Nhật Minh').waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('500')])
})

test.each(sizes)(
  'on a %s documents are searched within a year, and a cancelled form changes nothing',
  async (size) => {
    const page = await openDocumentStep(size)
    const first = {
      keyword: '',
      statusDocument: [1],
      statusProcessing: [0],
      fromDate: '2025-12-11',
      toDate: '2026-03-10',
      id: null,
      senderId: null,
      status: null,
    }
    const [asked] = await app.requests(search)
    expect(asked?.query).toEqual({ page: '0', size: '20' })
    expect(JSON.stringify(asked?.body)).toBe(JSON.stringify(first))
    expect(await app.bodies('report-note/v1.0/find-ids')).toEqual([
      expect.arrayContaining([5051, 5052, 5053]),
    ])

    const openSearch = () => button(page, /^Tìm kiếm /).click()
    const keyword = searchField(page).first()
    await openSearch()
    await page.getByRole('radio', { name: 'Chưa xử lý' }).check()
    await keyword.fill('abc')
    await expectAccessible(page)
    await button(page, 'Hủy').click()
    await openSearch()
    expect(await keyword.inputValue()).toBe('')
    await page.getByRole('radio', { name: 'Chưa xử lý' }).check()
    await button(page, 'Tìm kiếm').click()
    await expect.poll(() => app.bodies(search)).toEqual([first, { ...first, status: 0 }])

    const startOn = async (day: string) => {
      await button(page, /^Từ ngày/).click()
      await button(page, 'Tháng trước').waitFor()
      const month = page.getByRole('dialog').getByText('T3/2025')
      while (!(await month.count())) await button(page, 'Tháng trước').click()
      await page.getByRole('dialog').getByText(day, { exact: true }).click()
    }
    await openSearch()
    await startOn('10')
    await page.getByText('Khoảng thời gian tìm kiếm tối đa là 1 năm').waitFor()
    await keyword.press('Enter')
    await startOn('11')
    await keyword.press('Enter')
    const year = { ...first, status: 0, fromDate: '2025-03-11' }
    await expect.poll(async () => (await app.bodies(search)).slice(2)).toEqual([year])
  },
)

test.each(sizes)('on a %s ticks and lines stay during every search, and in every window', async (size) => {
  const page = await openDocumentStep(size)
  const twice = page.getByRole('checkbox', { name: /^5053/ })
  await twice.first().check()
  await twice.last().check()
  await page.getByText('Đã chọn 2').waitFor()
  await toLines(page, size)
  await page.getByText('Danh sách đã chọn (1)').waitFor()
  if (size === 'phone') await page.goBack()
  await twice.first().uncheck()
  await button(page, /^Tìm kiếm /).click()
  await searchField(page).first().fill('kiem toan')
  await searchField(page).first().press('Enter')
  await row(page, 'Kế hoạch kiểm toán').check()
  await page.getByText('Đã chọn 2').waitFor()
  await page.goBack()
  await button(page, 'Tiếp tục').click()
  await page.getByText('Đã chọn 2').waitFor()
  await resizeTo(page, size === 'phone' ? 'tablet' : 'phone')
  await page.getByText('Đã chọn 2').waitFor()
  if (size === 'tablet') await button(page, 'Tiếp tục').click()
  await page.getByText('Danh sách đã chọn (2)').waitFor()

  // People are asked before they leave a report with documents.
  await page.goBack()
  if (size === 'tablet') await page.goBack()
  await page.goBack()
  await button(page, 'Thoát').click()
  await button(page, 'Báo cáo văn bản').waitFor()
})

test.each(sizes)(
  'on a %s lines are sorted by hand and by keyboard, unless a search narrows them',
  async (size) => {
    const page = await openDocumentStep(size)
    for (const index of [0, 1, 2, 3, 4])
      await page
        .getByRole('checkbox', { name: /^\d+ - / })
        .nth(index)
        .check()
    await toLines(page, size)
    const handles = page.getByRole('button', { name: /^Di chuyển / })
    const order = () => handles.evaluateAll((all) => all.map((each) => each.getAttribute('aria-label')))
    const [first, second, third, ...others] = await order()
    await button(page, /^Quan trọng /)
      .nth(0)
      .click()
    await button(page, /^Quan trọng /)
      .nth(3)
      .click()
    await page.getByText('Danh sách đã chọn (5) - Quan trọng (2)').waitFor()

    const [[x, from], [, to]] = [
      (await placeOf(handles.nth(0))).middle,
      (await placeOf(handles.nth(2))).middle,
    ]
    await page.mouse.move(x, from)
    await page.mouse.down()
    await page.mouse.move(x, from + 30, { steps: 3 })
    await page.mouse.move(x, to, { steps: 5 })
    await takePicture(page)
    await page.mouse.up()
    await expect.poll(order).toEqual([second, third, first, ...others])

    await handles.nth(2).focus()
    for (const [key, place] of [
      ['Space', '3'],
      ['ArrowUp', '2'],
      ['ArrowUp', '1'],
    ] as const) {
      await page.keyboard.press(key)
      await page.getByRole('status').getByText(place, { exact: true }).waitFor()
    }
    await page.keyboard.press('Space')
    await expect.poll(order).toEqual([first, second, third, ...others])

    if (size === 'phone') await button(page, 'Tìm kiếm').click()
    await searchField(page).last().fill('THONG BAO nghi')
    await page.keyboard.press('Enter')
    await expect.poll(() => button(page, /^Sửa ý kiến /).count()).toBe(1)
    expect(await handles.count()).toBe(0)
    await page.getByText('Danh sách đã chọn (5) - Quan trọng (2)').waitFor()
  },
)

test('the next person finds nothing of a report that was left in the middle', async () => {
  const page = await openDocumentStep('phone')
  await row(page, 'Thông báo nghỉ lễ').check()
  await button(page, /^Tìm kiếm /).click()
  await searchField(page).first().fill('kiem toan')
  await app.replies({ path: search, status: 401 })
  await searchField(page).first().press('Enter')
  await button(page, 'Đồng ý').click()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('401')])

  await signIn(page, 'hanh.ta')
  await openDocuments(page)
  await button(page, 'Báo cáo văn bản').click()
  await button(page, 'Bỏ Giám đốc Khối Đinh Quang Hùng').waitFor()
  expect(await button(page, /^Bỏ /).count()).toBe(1)
  await button(page, 'Tiếp tục').click()
  await page.getByText('Đã chọn 0').waitFor()
  expect(await page.getByText('kiem toan').count()).toBe(0)
})

test('only assistants can write reports', async () => {
  const page = await app.open({ as: 'anna.b' })
  await openDocuments(page)
  await page
    .getByText(/^Người ký/)
    .first()
    .waitFor()
  expect(await button(page, 'Báo cáo văn bản').count()).toBe(0)
})
