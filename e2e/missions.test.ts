import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { chooseAction } from './support/chooseAction.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { pullDown } from './support/pullDown.ts'
import { startApp } from './support/startApp.ts'
import { toastArrives, toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T08:00+07:00' })

const asked = (path: string) => app.requests(`mission/v1.0/${path}`)
const lastBody = async (path: string) => (await app.bodies(`mission/v1.0/${path}`)).at(-1)
/** Waits for the message that the bank may or may not have received the change. */
async function toldUnclear(page: Page) {
  await expect.poll(async () => (await toastsOf(page)).at(-1)).toContain('Không có phản hồi, chưa rõ')
  await toastArrives(page)
}
const heading = (page: Page, id: number) => page.getByRole('heading', { name: new RegExp(`^${id}`) })
const card = (page: Page, id: number) => button(page, new RegExp(`^${id} - `))

async function openMissions(page: Page) {
  if ((page.viewportSize()?.width ?? 0) < 600) await button(page, 'Khác').click()
  await button(page, 'Nhiệm vụ đơn vị').click()
  await button(page, /^Chưa đóng \(/).waitFor()
}

async function openMission(page: Page, id: number) {
  await card(page, id).click()
  await heading(page, id).waitFor()
}

async function choosePerformingUnit(page: Page, name: string) {
  await page.getByRole('combobox', { name: /^Đơn vị thực hiện/ }).fill(name)
  await page.getByRole('option', { name }).click()
  await button(page, `Bỏ ${name}`).waitFor()
}

async function pickDay(page: Page, day: number, year = 2026) {
  const calendar = page.getByRole('dialog', { name: 'Chọn ngày' })
  if (year !== 2026) {
    await calendar.getByRole('button', { name: 'T3/2026 Chọn năm' }).click()
    await calendar.getByRole('button', { name: `${year}`, exact: true }).click()
  }
  await calendar.getByRole('button', { name: new RegExp(`^${day}, `) }).click()
  await calendar.waitFor({ state: 'detached' })
}

test('a performer finds late missions, and everything that has happened to them', async () => {
  const page = await app.open({ as: 'anna.b' })
  // The statuses above the list load late. When they appear, the list must not move, because people may be about to tap
  // it.
  await app.replies({ path: 'mission/v1.0/list-mission/filter', delay: 4000 })
  await button(page, 'Khác').click()
  await button(page, 'Nhiệm vụ đơn vị').click()
  await card(page, 7).waitFor()
  const place = await card(page, 7).boundingBox()
  expect(await button(page, /^Chưa đóng/).count()).toBe(0)
  await button(page, /^Chưa đóng \(/).waitFor()
  expect((await card(page, 7).boundingBox())?.y).toBe(place?.y)
  expect(await asked('list-mission')).toMatchObject([
    { query: { page: '0', size: '20' }, body: { keyword: '', status: [8], type: 1, performIds: [] } },
  ])
  await expect.poll(() => card(page, 7).innerText()).toContain('Quá hạn')
  await expectAccessible(page)
  await button(page, /^Đã chuyển tiếp/).click()
  expect(await card(page, 9).innerText()).not.toContain('Quá hạn')
  await button(page, /^Chưa đóng/).click()

  await app.forget()
  await openMission(page, 7)
  await expect.poll(async () => (await app.requests()).length).toBe(6)
  const paths = (await app.requests()).map(({ path }) => path.replace('mission/v1.0/', ''))
  expect(paths.slice(0, 4).sort()).toEqual([
    'count-detail',
    'get-action',
    'list-mission/filter',
    'mission-detail',
  ])
  expect(paths.slice(4).sort()).toEqual(['list-mission-child', 'mission-progress-detail'])
  await expectAccessible(page)

  for (const _ of ['open', 'close', 'open']) await button(page, /^Nguồn gốc nhiệm vụ/).click()
  await button(page, 'Kết luận giao ban.pdf').waitFor()
  expect(await asked('source-map-mission')).toHaveLength(1)
  await button(page, 'Kết luận giao ban.pdf').click()
  await page.getByRole('img', { name: /^1/ }).or(page.locator('canvas')).first().waitFor()
  await page.goBack()

  const reports = page
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: /^Tiến độ nhiệm vụ \(/ }) })
  await reports.last().getByRole('button', { name: 'Xem thêm' }).last().click()
  const all = page.getByRole('dialog', { name: 'Tiến độ nhiệm vụ' })
  await all.getByRole('listitem').first().waitFor()
  await expect
    .poll(async () => {
      await all.getByRole('listitem').last().scrollIntoViewIfNeeded()
      return all.getByText('đầu việc số 1 theo').count()
    })
    .toBe(1)
})

test('people can go on with a mission that fails to reload', async () => {
  const page = await app.open({ as: 'anna.b' })
  await openMissions(page)
  await openMission(page, 7)
  await app.replies({ path: 'mission/v1.0/get-action', status: 500 })
  await pullDown(page)
  await told(page, 'Không tải được dữ liệu.')
  expect(await button(page, 'Cập nhật tiến độ').isEnabled()).toBe(true)
  expect(app.errors.splice(0)).toHaveLength(1)
})

test('reports are sent as they were typed, and no typed text gets lost', async () => {
  const page = await app.open({ as: 'anna.b' })
  await openMissions(page)
  await openMission(page, 7)
  const field = (name: RegExp) => page.getByRole('textbox', { name })

  await app.replies({ path: 'mission/v1.0/update-progress/filter', reply: { errorCode: '500' } })
  await button(page, 'Cập nhật tiến độ').click()
  await button(page, 'Thử lại').click()
  await page.getByRole('combobox', { name: /^Tiến độ cụ thể/ }).selectOption({ index: 2 })
  expect(app.errors.splice(0)).toHaveLength(1)
  await button(page, 'Hủy').click()
  await button(page, 'Thoát').click()

  await chooseAction(page, 'Yêu cầu gia hạn')
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await told(page, 'Ngày hoàn thành mới không được để trống')
  for (const name of [/^Căn cứ/, /^Nội dung đang/, /^Khó khăn/, /^Đề xuất/]) await field(name).fill('Chậm')
  await button(page, /^Ngày hoàn thành mới/).click()
  await pickDay(page, 9, 2030)
  const refusal = (errorCode: string) => ({ status: 400, reply: { errorCode, message: 'x', data: null } })
  await app.replies({ path: 'mission/v1.0/update-progress', ...refusal('9098') })
  await button(page, 'Xác nhận').click()
  await told(page, 'Ngày hoàn thành mới phải lớn hơn thời hạn hiện tại')
  await page.setViewportSize({ width: 844, height: 390 })
  expect(await field(/^Căn cứ/).inputValue()).toBe('Chậm')
  await page.setViewportSize({ width: 390, height: 844 })
  await app.replies({ path: 'mission/v1.0/update-progress', ...refusal('500') })
  await button(page, 'Xác nhận').click()
  await told(page, 'Gửi yêu cầu gia hạn không thành công')
  expect(await lastBody('update-progress')).toMatchObject({ dateComplete: '2030-03-09T00:00:00.000000000' })
  await button(page, 'Hủy').click()
  await button(page, 'Thoát').click()

  await chooseAction(page, 'Yêu cầu đóng')
  await field(/^Căn cứ/).fill(' x ')
  await field(/^Khó khăn/).fill('a')
  await field(/^Đề xuất/).fill('b')
  // The bank stores the report, but its answer gets lost.
  await app.replies({ path: 'mission/v1.0/update-progress', afterWork: true, isLost: true })
  await button(page, 'Xác nhận').click()
  await told(page, 'Gửi yêu cầu đóng thành công')
  expect(await lastBody('update-progress')).toEqual({
    missionProcessId: null,
    missionId: 7,
    status: 5,
    dateComplete: '',
    period: null,
    reason: ' x ',
    action: '',
    actionProcessing: '',
    strNote: '',
    difficult: 'a',
    propose: 'b',
    sourceDocumentDTOS: [],
    files: [],
    actualCompleteDate: '',
  })
  await page.getByRole('definition').filter({ hasText: 'Đề nghị đóng' }).waitFor()

  await app.replies({ path: 'mission/v1.0/mission-process/detail', ...refusal('500') })
  await button(page, 'Sửa báo cáo tiến độ').click()
  await expect.poll(async () => (await toastsOf(page)).length).toBe(5)
  expect(await page.getByRole('dialog').count()).toBe(0)
  await button(page, 'Sửa báo cáo tiến độ').click()
  await expect.poll(() => field(/^Căn cứ/).inputValue()).toBe(' x ')
  const choosing = page.waitForEvent('filechooser')
  await button(page, 'Đính kèm tệp').click()
  await button(page, 'Chọn tệp').click()
  await (await choosing).setFiles({ name: 'Lý do.txt', mimeType: 'text/plain', buffer: Buffer.from('Chậm') })
  await page.getByText('Lý do.txt').waitFor()
  // The report was also corrected on another device. These corrections stay, except in fields that were changed here.
  const data = {
    status: 5,
    reason: ' x ',
    difficult: 'a',
    propose: 'b',
    strNote: 'Đã gọi',
    fileMissionDetails: [],
  }
  const reply = { errorCode: '000', message: '', isSecurity: false, data: JSON.stringify(data) }
  await app.replies({ path: 'mission/v1.0/mission-process/detail', reply, times: 2 })
  await button(page, 'Xác nhận').click()
  await told(page, 'Nội dung này vừa được thay đổi. Vui lòng kiểm tra lại.')
  expect(await field(/^Ghi chú/).inputValue()).toBe('Đã gọi')
  await button(page, 'Xác nhận').click()
  await expect
    .poll(() => lastBody('update-progress'))
    .toMatchObject({
      missionProcessId: 7046,
      reason: ' x ',
      strNote: 'Đã gọi',
      files: [{ name: 'Lý do.txt' }],
    })
  await button(page, 'Bạch An Na (anna.b)').first().click()
  const saved = page.waitForEvent('download')
  await button(page, 'Lý do.txt').click()
  expect((await saved).suggestedFilename()).toBe('Lý do.txt')
  await expectAccessible(page)
})

test('a leader extends a mission, and adds an instruction on the tablet', async () => {
  const page = await app.open({ as: 'hung.dinh' })
  await openMissions(page)
  await button(page, 'Giao việc').click()
  await expect.poll(() => lastBody('list-mission')).toMatchObject({ type: 2 })
  await openMission(page, 8)
  await chooseAction(page, 'Từ chối tiến độ')
  await page.getByRole('textbox', { name: /^Lý do/ }).fill('  ')
  expect(await button(page, 'Xác nhận').isDisabled()).toBe(true)
  await button(page, 'Hủy').click()
  await button(page, 'Thoát').click()
  await button(page, 'Duyệt tiến độ').click()
  // The form loads the requested deadline, because the list of reports doesn't contain it.
  await page.getByText('27/03/2026').waitFor()
  await button(page, /^Thời hạn mới/).click()
  await pickDay(page, 20)
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await told(page, 'Duyệt gia hạn thành công')
  const decision = { missionId: 8, evaluate: '', status: true, newDeadline: '2026-03-20T00:00:00.000' }
  expect(await lastBody('approval-progress')).toEqual(decision)
  await page.getByText('09/03/2026 - 20/03/2026').last().waitFor()
  await page.goBack()
  await expect.poll(() => card(page, 8).innerText()).toContain('20/03/2026')
  await page.context().close()

  const tablet = await app.open({ as: 'hung.dinh', size: 'tablet' })
  await app.replies({ path: 'mission/v1.0/count-detail', reply: { errorCode: '500' } })
  await openMissions(tablet)
  await tablet.getByText('Không kết nối được máy chủ').waitFor()
  expect(app.errors.splice(0)).toHaveLength(1)
  expect(await button(tablet, 'Chỉ đạo trực tiếp').count()).toBe(0)
  await button(tablet, 'Giao việc').click()
  await heading(tablet, 7).waitFor()
  await expectAccessible(tablet)
  await button(tablet, 'Chỉ đạo trực tiếp').last().click()
  await tablet.getByRole('textbox', { name: /^Nội dung/ }).fill('Làm ngay')
  const reply = { errorCode: '1', message: 'Không được phép', data: null }
  await app.replies({ path: 'mission/v1.0/leader-assignment', status: 400, reply })
  await button(tablet, 'Xác nhận').click()
  await told(tablet, 'Không được phép')
  expect(await tablet.getByRole('textbox', { name: /^Nội dung/ }).inputValue()).toBe('Làm ngay')
  await button(tablet, 'Xác nhận').click()
  await told(tablet, 'Chỉ đạo trực tiếp thành công')
  await button(tablet, /^Chỉ đạo trực tiếp \(4\)/).click()
  await tablet.getByText('Làm ngay').waitFor()

  // The new instruction gets lost. An earlier one with the same words isn't mistaken for it.
  await button(tablet, 'Chỉ đạo trực tiếp').last().click()
  await tablet.getByRole('textbox', { name: /^Nội dung/ }).fill('Làm ngay')
  await app.replies({ path: 'mission/v1.0/leader-assignment', isLost: true })
  await button(tablet, 'Xác nhận').click()
  await toldUnclear(tablet)
  await button(tablet, 'Xác nhận').click()
  await button(tablet, /^Chỉ đạo trực tiếp \(5\)/).waitFor()

  // The form replaces the list from which it was opened.
  const instructions = tablet
    .locator('section')
    .filter({ has: tablet.getByRole('heading', { name: /^Chỉ đạo trực tiếp/ }) })
  await instructions.last().getByRole('button', { name: 'Xem thêm' }).last().click()
  const dialogs = tablet.getByRole('dialog')
  await dialogs.getByRole('button', { name: 'Sửa chỉ đạo trực tiếp' }).first().click()
  await tablet.getByRole('textbox', { name: /^Nội dung/ }).waitFor()
  await expect.poll(() => dialogs.count()).toBe(1)
})

test('a leader can only judge the report that was on the screen', async () => {
  const page = await app.open({ as: 'tung.mac', size: 'tablet' })
  await openMissions(page)
  await openMission(page, 7)
  const performer = await app.open({ as: 'anna.b' })
  await openMissions(performer)
  await openMission(performer, 7)
  const correct = async (text: string) => {
    await button(performer, 'Sửa báo cáo tiến độ').click()
    await performer.getByRole('textbox', { name: /^Nội dung đang/ }).fill(text)
    await button(performer, 'Xác nhận').click()
    await performer.getByRole('dialog').waitFor({ state: 'detached' })
    await performer.getByText(text).first().waitFor()
  }
  const judge = () => button(page, 'Xác nhận').click()
  const decisions = () => asked('approval-progress')
  const report = page.getByRole('dialog', { name: 'Chi tiết tiến độ nhiệm vụ' })

  // A tap on the open row reloads the mission beside the list.
  await correct('Chờ thiết bị')
  await card(page, 7).click()
  await page.getByText('Chờ thiết bị').first().waitFor()

  await button(page, 'Duyệt tiến độ').click()
  const words = page.getByRole('textbox', { name: /^Đánh giá/ })
  await words.fill('Tốt')
  await correct('Thiết bị đã về')
  await judge()
  await report.getByText('Thiết bị đã về').waitFor()
  await expectAccessible(page)
  expect(await decisions()).toEqual([])
  await page.goBack()
  expect(await words.inputValue()).toBe('Tốt')

  // The bank's answer gets lost. The application finds the verdict at the bank, and doesn't send it twice.
  await app.loseAnswer('mission/v1.0/approval-progress')
  await app.replies({ path: 'mission/v1.0/mission-process/detail', delay: 1500 })
  await judge()
  await told(page, 'Duyệt tiến độ thành công')
  expect(await decisions()).toMatchObject([{ body: { missionId: 7, evaluate: 'Tốt', status: true } }])
})

test('a new report also appears in the list, and an earlier lost verdict causes no doubt about it', async () => {
  const page = await app.open({ as: 'tung.mac', size: 'tablet' })
  await openMissions(page)
  await openMission(page, 7)
  const approve = async () => {
    await button(page, 'Duyệt tiến độ').click()
    await button(page, 'Xác nhận').click()
  }
  await app.replies({ path: 'mission/v1.0/approval-progress', isLost: true })
  await approve()
  await toldUnclear(page)
  await button(page, 'Hủy').click()

  const performer = await app.open({ as: 'anna.b' })
  await openMissions(performer)
  await openMission(performer, 7)
  await chooseAction(performer, 'Yêu cầu đóng')
  for (const name of [/^Căn cứ/, /^Khó khăn/, /^Đề xuất/]) {
    await performer.getByRole('textbox', { name }).fill('Dừng')
  }
  await button(performer, 'Xác nhận').click()
  await told(performer, 'Gửi yêu cầu đóng thành công')
  await card(page, 7).click()
  await expect.poll(() => card(page, 7).innerText()).toContain('Đề nghị đóng')

  await app.loseAnswer('mission/v1.0/approval-progress')
  await approve()
  await told(page, 'Duyệt tiến độ thành công')
  expect(await asked('approval-progress')).toHaveLength(2)
})

test('lists stay as they were left, until something else is searched for', async () => {
  const page = await app.open({ as: 'quan.trinh', size: 'tablet' })
  await openMissions(page)
  await button(page, 'Giao việc').click()
  const rows = page.getByRole('region', { name: 'Nhiệm vụ đơn vị' }).getByRole('listitem')
  await rows.first().waitFor()
  const pages = async () =>
    (await asked('list-mission')).filter(({ body }) => (body as { type: number }).type === 2)
  await expect
    .poll(async () => {
      if ((await pages()).length < 3) await rows.last().scrollIntoViewIfNeeded()
      return (await pages()).length
    })
    .toBeGreaterThan(2)
  await button(page, /^Đã chuyển tiếp/).click()
  await expect.poll(async () => (await pages()).at(-1)?.query.page).toBe('0')
  const { length: askedBefore } = await pages()
  await button(page, /^Chưa đóng/).click()
  await rows.first().waitFor()
  expect(await pages()).toHaveLength(askedBefore)

  await button(page, 'Bộ lọc').click()
  await expectAccessible(page)
  for (const end of ['Từ ngày', 'Đến ngày']) {
    await button(page, new RegExp(`^${end}`))
      .first()
      .click()
    await pickDay(page, 9)
  }
  await button(page, 'Tìm kiếm').last().click()
  const day = '2026-03-09T00:00:00.000'
  await expect
    .poll(() => lastBody('list-mission'))
    .toMatchObject({ startDeadlineDate: day, endDeadlineDate: day })

  // While an on-screen keyboard may be open, the first tap elsewhere only leaves the search box.
  await page.getByPlaceholder('Tìm theo mã, tên nhiệm vụ').click()
  const { length } = await pages()
  await button(page, /^Đã chuyển tiếp/).click()
  await button(page, /^Đã chuyển tiếp/).click()
  await expect.poll(async () => (await pages()).slice(length).map(({ query }) => query.page)).toEqual(['0'])
  await page.getByPlaceholder('Tìm theo mã, tên nhiệm vụ').click()
  await button(page, 'Thực hiện').click()
  await expect.poll(() => lastBody('list-mission')).toMatchObject({ type: 1 })

  // With a mouse there is no such keyboard, so the first click counts.
  await page.evaluate(() => {
    window.matchMedia = () => ({ matches: false }) as MediaQueryList
  })
  await page.getByPlaceholder('Tìm theo mã, tên nhiệm vụ').click()
  const forwarded = button(page, /^Đã chuyển tiếp/)
  await forwarded.click()
  await expect.poll(() => forwarded.getAttribute('aria-pressed')).toBe('true')
})

test('a figure of the home page opens as many missions, and leaves no filter behind', async () => {
  const page = await app.open({ as: 'quan.trinh', size: 'tablet' })
  await button(page, 'Trang chủ').click()
  const tile = button(page, /^Công việc chưa hoàn thành \d/)
  const count = (await tile.innerText()).match(/\d+$/)?.[0]
  await tile.click()
  await button(page, `Chưa đóng (${count})`).waitFor()
  expect(await lastBody('list-mission')).toMatchObject({ type: 2, status: [8], missionTypes: [5] })
  expect(await button(page, 'Quay lại').count()).toBe(1)
  await button(page, 'Văn bản').click()
  await button(page, 'Nhiệm vụ đơn vị').click()
  await expect.poll(() => lastBody('list-mission')).toMatchObject({ missionTypes: [], startAssignDate: null })
  expect(await button(page, 'Quay lại').count()).toBe(0)
})

test('the performing unit finds a new mission in its list', async () => {
  const page = await app.open({ as: 'hung.dinh' })
  await openMissions(page)
  await button(page, 'Tạo mới nhiệm vụ').click()
  await button(page, 'Lưu').click()
  await told(page, 'Yêu cầu báo cáo không được để trống')
  expect(await toastsOf(page)).toHaveLength(1)
  await expectAccessible(page)

  const choose = (name: string, label: string) => page.getByRole('combobox', { name }).selectOption({ label })
  await choose('Yêu cầu báo cáo', 'Hàng tuần')
  await choose('Thời gian báo cáo', 'Chủ nhật')
  await choose('Cấp chỉ đạo', 'Lãnh đạo đơn vị')
  await button(page, 'Lưu').click()
  await told(page, 'Nguồn gốc không được để trống')
  // The page scrolls to this fault, and not to the first red field below it.
  const fault = page.getByRole('main').getByText('Nguồn gốc không được để trống')
  await expect.poll(async () => (await fault.boundingBox())?.y).toBeGreaterThan(0)
  await page.getByRole('textbox', { name: 'Theo nguồn gốc khác' }).pressSequentially('abc')
  const content = page.getByRole('textbox', { name: 'Nội dung' })
  await content.fill('')
  await choose('Loại công việc', 'Nhiệm vụ phát sinh của đơn vị')
  // Until people type something into this field, it contains the same text as the field for the origin.
  expect(await content.inputValue()).toBe('abc')
  await content.fill('Kiểm kê máy chủ')
  // The round button disappears while people are typing.
  await button(page, 'Thêm nhiệm vụ').waitFor({ state: 'hidden' })
  await choosePerformingUnit(page, 'Phòng Phát triển ứng dụng')
  // The buttons at the end of the page don't cover the chosen unit.
  const topOf = async (name: string) => (await button(page, name).boundingBox())?.y ?? 0
  const end = await topOf('Lưu')
  await expect.poll(() => topOf('Bỏ Phòng Phát triển ứng dụng')).toBeLessThan(end - 88)

  const refused = { errorCode: '1', message: 'Đơn vị đang khóa', data: null }
  await app.replies({ path: 'mission/v1.0/create-mission', status: 400, reply: refused })
  await button(page, 'Lưu').click()
  await told(page, 'Đơn vị đang khóa')
  expect(await content.inputValue()).toBe('Kiểm kê máy chủ')
  await page.goBack()
  await button(page, 'Ở lại').click()
  await app.replies({ path: 'mission/v1.0/create-mission', isLost: true })
  await button(page, 'Lưu').click()
  await toldUnclear(page)
  await button(page, 'Lưu').click()
  await told(page, 'Giao việc thành công')
  expect(await lastBody('create-mission')).toMatchObject({
    orgAssignId: 300,
    assignId: 1005,
    reportType: 2,
    reportDetail: 'Hàng tuần vào chủ nhật',
    sourceMissionOther: 'abc',
    isTransfer: 0,
    reportEndDate: '',
    missionDetailDTOS: [
      {
        orgPerformIds: [301],
        dateStart: '2026-03-10T00:00:00.000000000',
        deadline: '2026-03-17T00:00:00.000000000',
      },
    ],
  })
  await button(page, /Kiểm kê máy chủ/).waitFor()
  const performer = await app.open({ as: 'tung.mac' })
  await openMissions(performer)
  await button(performer, /Kiểm kê máy chủ/).waitFor()
})

test('people can create a mission from a document, which can then no longer be deleted', async () => {
  const page = await app.open({ as: 'anna.b', size: 'tablet' })
  await button(page, /Văn bản$/).click()
  await button(page, /^5011 - /).click()
  await chooseAction(page, 'Giao nhiệm vụ')
  const content = page.getByRole('textbox', { name: 'Nội dung' })
  await content.waitFor()
  const title = await content.inputValue()
  const choose = (name: string, index: number) => page.getByRole('combobox', { name }).selectOption({ index })
  await choose('Yêu cầu báo cáo', 1)
  await choose('Cấp chỉ đạo', 1)
  await choose('Loại công việc', 1)
  await choosePerformingUnit(page, 'Phòng Hạ tầng và Điện toán đám mây')
  await button(page, 'Lưu').click()
  await told(page, 'Giao việc thành công')
  const [request] = await app.bodies('mission/v1.0/create-mission')
  expect(request).toMatchObject({
    sourceMissionOther: null,
    sourceDocumentDTOS: [{ documentId: 5011, title }],
  })
  await chooseAction(page, 'Xóa văn bản')
  await button(page, 'Xác nhận').click()
  await page.getByText('Văn bản đã được giao nhiệm vụ').waitFor()
})
