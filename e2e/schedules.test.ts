import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { leaveFor } from './support/leaveFor.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T09:00+07:00' })

const calendar = (call: string) => `calendar/v1.0/vacation/${call}`
const managers = (call: string) => `meeting/v1.0/manager/${call}`
const lastBody = async (path: string) => (await app.bodies(path)).at(-1)
const headed = (page: Page, text: string | RegExp) => page.getByRole('heading', { name: text }).waitFor()
const textBox = (page: Page, name: string) => page.getByRole('dialog').getByRole('textbox', { name })
const entry = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text }).last()
const shown = (page: Page) => page.locator('main').last().innerText()

async function openFromSettings(page: Page, name: string) {
  await button(page, 'Khác').click()
  await button(page, name).click()
}

async function turnTo(page: Page, week: string, way: 'Tuần sau' | 'Tuần trước' = 'Tuần sau') {
  await button(page, way).last().click()
  await page.getByText(`(${week})`).last().waitFor()
}

/** The labels of two fields. In the second one, accents are separate characters, so the pattern ends before them. */
const [firstDay, lastDay] = [/^Thời gian bắt đầu/, /^Tho/]

async function pickDay(page: Page, field: RegExp, day: number) {
  await page.getByRole('dialog').getByRole('button', { name: field }).click()
  await page
    .getByRole('dialog', { name: 'Chọn ngày' })
    .getByRole('button', { name: new RegExp(`^${day}, `) })
    .click()
}

async function fillIn(page: Page, leader: string, day: number) {
  await page.getByPlaceholder('Nhập tên, account lãnh đạo').fill(leader)
  await page.getByRole('option').first().click()
  await textBox(page, 'Nội dung').fill('A')
  await textBox(page, 'Địa điểm').fill('B')
  await pickDay(page, firstDay, day)
  await pickDay(page, lastDay, day)
}

test('the home card opens its week, which people can search, change and reload', async () => {
  const page = await app.open({ as: 'mai.duong' })
  await button(page, 'Trang chủ').click()
  await button(page, 'Tuần sau').click()
  await button(page, /lịch trong tuần\s*3/).click()
  await headed(page, 'Lịch công tác, nghỉ phép (2)')
  const week = { fromDate: '2026-03-16', toDate: '2026-03-22' }
  expect(await app.requests(calendar('search'))).toMatchObject([
    { query: { page: '0', size: '20' }, body: { keyword: '', ...week } },
  ])
  expect(await app.bodies(calendar('list-comment'))).toEqual([week])
  const rows = await shown(page)
  expect(rows).toContain('08:00 13/03/2026 - 17:30 16/03/2026 (4 ngày)')
  expect(rows).toContain('08:00 17/03/2026 - 17:30 17/03/2026 (1 ngày)')
  expect(rows).toContain('(1.5 ngày)')
  await expectAccessible(page)

  await button(page, 'Tìm kiếm').click()
  const search = page.getByPlaceholder('Tìm lãnh đạo, nội dung, địa điểm')
  await search.fill(' an ')
  await expectAccessible(page)
  expect(await app.requests(calendar('search'))).toHaveLength(1)
  await search.press('Enter')
  await expect.poll(() => lastBody(calendar('search'))).toEqual({ keyword: 'an', ...week })
  await page.goBack()
  await search.waitFor({ state: 'detached' })
  await turnTo(page, '23/03 - 29/03')
  await page.getByText('Không có dữ liệu').waitFor()
  expect(await lastBody(calendar('search'))).toMatchObject({ keyword: 'an', fromDate: '2026-03-23' })

  // The search field is closed, but its keyword still applies.
  await button(page, 'Tìm kiếm: an').click()
  await button(page, 'Xóa nội dung').click()
  await page.goBack()
  await turnTo(page, '16/03 - 22/03', 'Tuần trước')
  await headed(page, /\(2\)/)
  await app.replies({ path: calendar('search'), delay: 3000 })
  await turnTo(page, '23/03 - 29/03')
  await turnTo(page, '30/03 - 05/04')
  await expect.poll(() => page.getByText('Người tạo').count()).toBe(23)
  expect((await app.requests(calendar('search'))).at(-1)?.query).toMatchObject({ page: '1' })

  await app.replies({ path: calendar('search'), status: 500, reply: '' })
  await turnTo(page, '06/04 - 12/04')
  await page.getByText('Không kết nối được máy chủ').waitFor()
  await expectAccessible(page)
  await turnTo(page, '13/04 - 19/04')
  await headed(page, /\(\d+\)/)
  expect(app.errors.splice(0)).toHaveLength(1)
})

test("people who keep the schedule can add, change and delete entries that haven't begun", async () => {
  const page = await app.open({ as: 'tam.ly' })
  await openFromSettings(page, 'Lịch công tác, nghỉ phép')
  await headed(page, /\(4\)/)
  // Entries that have begun can't be changed. This person may change the others, but not add directions.
  expect(await button(page, 'Chỉnh sửa').count()).toBe(3)
  expect(await button(page, 'Phê duyệt và chỉ đạo').count()).toBe(0)
  expect(await shown(page)).not.toContain('Mới')
  await expectAccessible(page)
  await turnTo(page, '16/03 - 22/03')
  await headed(page, /\(2\)/)

  await button(page, 'Thêm lịch công tác, nghỉ phép').click()
  await button(page, 'Lưu').click()
  await expect.poll(() => toastsOf(page)).toEqual(['Lãnh đạo không được để trống'])
  expect(await page.locator('[data-error]').count()).toBe(5)
  await expectAccessible(page)
  await fillIn(page, 'chau.cong', 17)
  const [start, end] = [page.locator('select').first(), page.locator('select').last()]
  expect([await start.inputValue(), await end.inputValue()]).toEqual(['08:00', '17:30'])
  await start.selectOption('13:30')
  await end.selectOption('12:00')
  await button(page, 'Lưu').click()
  await expect
    .poll(async () => (await toastsOf(page)).at(-1)?.normalize())
    .toBe('Thời gian bắt đầu phải nhỏ hơn thời gian kết thúc')
  await expectAccessible(page)
  expect(await app.requests(calendar('save'))).toEqual([])

  await start.selectOption('08:00')
  await end.selectOption('17:30')
  await pickDay(page, lastDay, 18)
  await app.replies({
    path: calendar('save'),
    status: 400,
    reply: { errorCode: '400', message: 'Trùng lịch' },
  })
  const asked = (await app.requests(calendar('search'))).length
  await button(page, 'Lưu').click()
  await told(page, 'Trùng lịch')
  // The week reloads, because somebody else may have changed it.
  await expect.poll(() => app.requests(calendar('search'))).toHaveLength(asked + 1)
  expect(await textBox(page, 'Nội dung').inputValue()).toBe('A')
  await app.loseAnswer(calendar('save'))
  await app.replies({ path: calendar('search'), isLost: true })
  await button(page, 'Lưu').click()
  // The entry is in the list already, behind the form.
  await page.getByText('chưa rõ thao tác đã được ghi nhận hay chưa').click()
  await headed(page, /\(3\)/)
  await button(page, 'Lưu').dblclick()
  await told(page, 'Đã thêm lịch công tác, nghỉ phép')
  expect(await app.requests(calendar('save'))).toHaveLength(2)
  expect(await lastBody(calendar('save'))).toEqual({
    startDate: '2026-03-17',
    endDate: '2026-03-18',
    content: 'A',
    employeeId: 1016,
    location: 'B',
    calendarVacationWorkId: null,
    startTime: '08:00',
    endTime: '17:30',
  })
  await page
    .getByText('(chau.cong)')
    .or(page.getByText(/Công Tằng/))
    .first()
    .waitFor()

  await entry(page, 'Hà Nội').getByRole('button', { name: 'Chỉnh sửa' }).click()
  expect(await page.getByRole('dialog').innerText()).toContain('Đinh Quang Hùng - Giám đốc Khối')
  expect([await start.inputValue(), await end.inputValue()]).toEqual(['08:00', '17:30'])
  await expectAccessible(page)
  await app.loseAnswer(calendar('save'))
  await textBox(page, 'Nội dung').fill('Nghỉ')
  await button(page, 'Lưu').click()
  await told(page, 'Đã sửa lịch công tác, nghỉ phép')
  expect(await lastBody(calendar('save'))).toMatchObject({ employeeId: 1005, calendarVacationWorkId: 31 })

  await entry(page, 'Dự hội nghị').getByRole('button', { name: 'Xóa' }).click()
  const remove = page.getByRole('dialog').getByRole('button', { name: 'Xóa', exact: true })
  const reason = textBox(page, 'Lý do xóa')
  await reason.fill('  ')
  expect(await remove.isDisabled()).toBe(true)
  await reason.fill(' trùng ')
  await expectAccessible(page)
  await app.replies({ path: calendar('delete'), reply: { errorCode: '001', message: 'a' } })
  await remove.click()
  await told(page, 'Đã có lỗi xảy ra. Vui lòng thử lại.')
  expect(await lastBody(calendar('delete'))).toEqual({ calendarVacationWorkId: 33, reason: ' trùng ' })
  expect(await reason.inputValue()).toBe(' trùng ')
  await remove.click()
  await told(page, 'Đã xóa lịch công tác, nghỉ phép')
  await entry(page, 'Dự hội nghị').waitFor({ state: 'detached' })
})

test('changes of two people to one entry are both kept, and people can only delete what they have seen', async () => {
  const tablet = await app.open({ as: 'long.khuat', size: 'tablet' })
  const phone = await app.open({ as: 'tam.ly' })
  await button(tablet, 'Trang chủ').click()
  await button(tablet, 'Tuần sau').click()
  await button(tablet, /lịch trong tuần/).click()
  await openFromSettings(phone, 'Lịch công tác, nghỉ phép')
  await turnTo(phone, '16/03 - 22/03')
  await headed(phone, /\(2\)/)

  const changed = 'Nội dung này vừa được thay đổi. Vui lòng kiểm tra lại.'
  const gone = 'Lịch này không còn trong tuần: đã được xóa hoặc chuyển sang tuần khác.'
  const saved = 'Đã sửa lịch công tác, nghỉ phép'
  /** Somebody else moves the entry at this place to other days, while the phone still shows the old ones. */
  const move = async (place: number, start: number, end: number) => {
    await button(tablet, 'Chỉnh sửa').nth(place).click()
    await pickDay(tablet, firstDay, start)
    await pickDay(tablet, lastDay, end)
    await button(tablet, 'Lưu').click()
    await tablet.getByRole('dialog').waitFor({ state: 'detached' })
    await told(tablet, saved)
  }

  await move(2, 19, 20)
  await entry(phone, 'Dự hội nghị').getByRole('button', { name: 'Chỉnh sửa' }).click()
  await textBox(phone, 'Nội dung').fill('Họp')
  await button(phone, 'Lưu').dblclick()
  await told(phone, changed)
  expect(await app.bodies(calendar('save'))).toHaveLength(1)
  await phone.getByRole('dialog').getByRole('button', { name: '20/03/2026' }).waitFor()
  expect(await textBox(phone, 'Nội dung').inputValue()).toBe('Họp')
  await expectAccessible(phone)
  // The bank's answer gets lost, and so does the check for the change. The second press finds out that the bank has
  // stored the change.
  await app.replies({ path: calendar('search'), delay: 1, times: 2 })
  await app.replies({ path: calendar('search'), isLost: true })
  await app.loseAnswer(calendar('save'))
  await button(phone, 'Lưu').click()
  await phone.getByText('chưa rõ thao tác đã được ghi nhận hay chưa').click()
  await button(phone, 'Lưu').click()
  await told(phone, saved)
  expect(await app.bodies(calendar('save'))).toMatchObject([
    { startDate: '2026-03-19', endDate: '2026-03-20' },
    { startDate: '2026-03-19', endDate: '2026-03-20', content: 'Họp', calendarVacationWorkId: 33 },
  ])

  await entry(phone, 'Cần Thơ').getByRole('button', { name: 'Xóa' }).click()
  await textBox(phone, 'Lý do xóa').fill('trùng')
  await move(0, 18, 20)
  const remove = phone.getByRole('dialog').getByRole('button', { name: 'Xóa', exact: true })
  await remove.click()
  await phone.getByRole('dialog').getByText('08:00 18/03/2026 - 17:30 20/03/2026').waitFor()
  expect(await app.bodies(calendar('delete'))).toEqual([])
  await remove.click()
  await told(phone, 'Đã xóa lịch công tác, nghỉ phép')

  // While a person edits an entry, somebody else moves it to another week. What was typed stays.
  await entry(phone, 'Hà Nội').getByRole('button', { name: 'Chỉnh sửa' }).click()
  await textBox(phone, 'Địa điểm').fill('Huế')
  await move(0, 24, 25)
  await button(phone, 'Lưu').click()
  await told(phone, gone)
  expect(await textBox(phone, 'Địa điểm').inputValue()).toBe('Huế')
  await expectAccessible(phone)
  await button(phone, 'Hủy').click()
  await expectAccessible(phone)
  expect((await app.bodies(calendar('save'))).at(-1)).toMatchObject({ location: 'Hà Nội' })
})

test('a direction appears above its week, the newest on top of the others', async () => {
  const page = await app.open({ as: 'mai.duong' })
  await openFromSettings(page, 'Lịch công tác, nghỉ phép')
  await page.getByText('Đồng ý lịch công tác, nghỉ phép của tuần.').waitFor()
  expect(await button(page, 'Thêm lịch công tác, nghỉ phép').count()).toBe(0)
  await page.getByText('Mới', { exact: true }).waitFor()
  await expectAccessible(page)

  await button(page, 'Phê duyệt và chỉ đạo').click()
  await button(page, 'Phê duyệt').click()
  await told(page, 'Nội dung không được để trống')
  await textBox(page, 'Nội dung').fill('ok')
  await expectAccessible(page)
  // People can't approve a week that has changed meanwhile. The dialog closes to show the week, and keeps its text.
  const changed = { errorCode: '000', message: '', isSecurity: false, data: '[]' }
  await app.replies({ path: calendar('search'), reply: changed })
  await button(page, 'Phê duyệt').click()
  await told(page, 'Nội dung này vừa được thay đổi. Vui lòng kiểm tra lại.\n09/03 - 15/03')
  await expect.poll(() => app.requests(calendar('list-comment'))).toHaveLength(2)
  await app.replies({ path: calendar('search'), reply: { errorCode: '001' } })
  await turnTo(page, '16/03 - 22/03')
  await button(page, 'Thử lại').waitFor()
  expect(app.errors.splice(0)).toHaveLength(1)
  expect(await button(page, 'Phê duyệt và chỉ đạo').isDisabled()).toBe(true)
  await button(page, 'Thử lại').click()
  await headed(page, /\(2\)/)
  await button(page, 'Phê duyệt và chỉ đạo').click()
  expect(await textBox(page, 'Nội dung').inputValue()).toBe('')
  await button(page, 'Hủy').click()
  await turnTo(page, '09/03 - 15/03', 'Tuần trước')
  await headed(page, /\(4\)/)
  await button(page, 'Phê duyệt và chỉ đạo').click()
  expect(await textBox(page, 'Nội dung').inputValue()).toBe('ok')
  // The bank stores the direction, but its answer gets lost, and so does the check. Still, it isn't sent twice.
  await app.loseAnswer(calendar('comment'))
  await app.replies({ path: calendar('list-comment'), delay: 1 })
  await app.replies({ path: calendar('list-comment'), isLost: true })
  await button(page, 'Phê duyệt').click()
  await page.getByText('chưa rõ thao tác đã được ghi nhận hay chưa').click()
  await button(page, 'Phê duyệt').click()
  await told(page, 'Đã gửi nội dung chỉ đạo')
  expect(await app.bodies(calendar('comment'))).toEqual([
    { startDate: '2026-03-09', endDate: '2026-03-15', commentContent: 'ok' },
  ])
  await button(page, /10\/03\/2026 ok/).click()
  const history = page.getByRole('dialog', { name: 'Nội dung phê duyệt và chỉ đạo' })
  expect(await history.locator('li > b').allInnerTexts()).toEqual(['3', '2', '1'])
  await expectAccessible(page)
})

test('with both roles the tablet has everything, and home counts what is new', async () => {
  const page = await app.open({ as: 'long.khuat', size: 'tablet' })
  await button(page, 'Trang chủ').click()
  await button(page, 'Tuần sau').click()
  await button(page, /lịch trong tuần\s*3/).click()
  await headed(page, /\(2\)/)
  expect(await shown(page)).toContain('(16/03 - 22/03)')
  await turnTo(page, '09/03 - 15/03', 'Tuần trước')
  await headed(page, /\(4\)/)
  await expectAccessible(page)

  await button(page, 'Thêm lịch công tác, nghỉ phép').click()
  await fillIn(page, 'hung.dinh', 14)
  await expectAccessible(page)
  await button(page, 'Lưu').click()
  await told(page, 'Đã thêm lịch công tác, nghỉ phép')
  await button(page, 'Trang chủ').click()
  await button(page, 'Tuần trước').click()
  await button(page, /lịch trong tuần\s*5/).waitFor()
})

test('on the phone people can search for a leader, and the week stays when they choose another one', async () => {
  const page = await app.open({ as: 'anna.b' })
  await app.replies({ path: managers('list-manager'), delay: 2000 })
  await openFromSettings(page, 'Lịch lãnh đạo đơn vị')
  await page.getByPlaceholder('Tìm tên, tài khoản hoặc đơn vị').fill('hung')
  await button(page, /^Đinh Quang Hùng/).waitFor()
  expect(await button(page, /^Mạc Thanh Tùng/).count()).toBe(0)
  await expectAccessible(page)
  await button(page, /^Đinh Quang Hùng/).click()
  await page.getByText('Hội thảo ngân hàng số').waitFor()
  await expectAccessible(page)
  expect(await app.requests(managers('list-meeting'))).toMatchObject([
    {
      query: { size: '1000', page: '0' },
      body: { userIds: [1005], fromDate: '2026-03-09', toDate: '2026-03-15' },
    },
  ])

  await button(page, /^13, /).click()
  const friday = page.getByRole('heading', { name: 'Thứ Sáu, 13/03/2026' })
  await expect.poll(async () => (await friday.boundingBox())?.y).toBeLessThan(600)
  await button(page, 'Tuần sau').click()
  expect(await app.requests(managers('list-meeting'))).toHaveLength(1)
  await button(page, /^18, /).click()
  await page.getByText('Thứ Tư, 18/03/2026').waitFor()
  await button(page, 'Đinh Quang Hùng').click()
  await expectAccessible(page)
  await button(page, /^Mạc Thanh Tùng/).click()
  await button(page, 'Mạc Thanh Tùng').waitFor()
  await expect.poll(() => app.bodies(managers('list-meeting'))).toHaveLength(3)
  expect(await lastBody(managers('list-meeting'))).toEqual({
    userIds: [1006],
    fromDate: '2026-03-16',
    toDate: '2026-03-22',
  })
  // People who return after minutes see the newest meetings.
  await leaveFor(page, 600)
  await expect.poll(() => app.bodies(managers('list-meeting'))).toHaveLength(4)
})

test('the tablet has both lists, and beside them the week of the chosen leader', async () => {
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  await button(page, 'Lịch lãnh đạo').click()
  await page.getByRole('heading', { name: 'Hoàng Nhật Minh' }).waitFor()
  await page.getByText('Ban chỉ đạo chuyển đổi số').waitFor()
  await expectAccessible(page)
  await page.getByPlaceholder('Tìm tên, tài khoản hoặc đơn vị').fill('pham')
  await button(page, /^Phạm Đức Việt/)
    .first()
    .click()
  await expect.poll(() => lastBody(managers('list-meeting'))).toMatchObject({ userIds: [40001] })
  await expectAccessible(page)

  const other = await app.open({ as: 'anna.b', size: 'tablet' })
  await app.forget()
  await app.replies({ path: managers('list-manager'), reply: { errorCode: '001' } })
  await button(other, 'Lịch lãnh đạo').click()
  await other.getByText('Đã có lỗi xảy ra. Vui lòng thử lại.').waitFor()
  await expectAccessible(other)
  await button(other, 'Thử lại').click()
  await other.getByRole('heading', { name: 'Mạc Thanh Tùng' }).waitFor()
  expect(await app.bodies(managers('list-manager'))).toEqual([{ type: 1 }, { type: 1 }])
  expect(app.errors.splice(0)).toHaveLength(1)
})
