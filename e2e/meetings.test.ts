import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { chooseAction } from './support/chooseAction.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'anna.b' })

const bodiesOf = (path: string) => app.bodies(`calendar/v1.0/${path}`)
const bookings = () => bodiesOf('meeting/book-meeting')
const edits = () => bodiesOf('meeting/edit-meeting')

/** In requests, room A404 has the id 12, and A501 the id 13. */
const room = (page: Page, code: string) => button(page, new RegExp(`^${code}`))
const takenIn = (page: Page, code: string) => room(page, code).getByRole('img').getAttribute('aria-label')
const meeting = (page: Page, title: string) => button(page, new RegExp(title))

async function openRooms(page: Page) {
  await button(page, 'Trang chủ').click()
  await button(page, /^Số phòng trống hôm nay/).click()
  await room(page, 'A201').waitFor()
}

async function chooseTimes(page: Page, start: string, end: string) {
  await button(page, /^Thời gian bắt đầu - kết thúc/).click()
  for (const time of [start, end]) {
    const [hour = '', minute = ''] = time.split(':')
    await turn(page, 'Giờ', hour)
    await turn(page, 'Phút', minute)
    await button(page, time === start ? 'Tiếp tục' : 'Xác nhận')
      .last()
      .click()
  }
}

async function turn(page: Page, wheel: 'Giờ' | 'Phút', value: string) {
  const drum = page.getByRole('spinbutton', { name: wheel })
  const shown = async () => (await drum.getAttribute('aria-valuetext')) ?? ''
  for (let now = await shown(); now !== value; now = await shown()) {
    await drum.press(now < value ? 'ArrowDown' : 'ArrowUp')
    await expect.poll(shown).not.toBe(now)
  }
}

async function pickDay(page: Page, day: number) {
  await button(page, /^Ngày đặt phòng/)
    .last()
    .click()
  const calendar = page.getByRole('dialog', { name: 'Chọn ngày' })
  await calendar.getByRole('button', { name: new RegExp(`^${day}, `) }).click()
  await calendar.waitFor({ state: 'detached' })
}

async function choosePerson(page: Page, hint: string, name: string, fullName: string) {
  await page.getByPlaceholder(hint).fill(name)
  await page.getByRole('option', { name: new RegExp(fullName) }).click()
}

async function update(page: Page) {
  await button(page, 'Cập nhật').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Cập nhật' }).click()
}

async function cancel(page: Page) {
  await chooseAction(page, 'Hủy lịch họp')
  await page
    .getByRole('dialog', { name: 'Hủy lịch họp' })
    .getByRole('button', { name: 'Hủy lịch họp' })
    .click()
}

test('a room is booked on the way to the meeting', async () => {
  const page = await app.goOn()
  await app.forget()
  await openRooms(page)
  expect(await bodiesOf('get/list-meeting-resource')).toEqual([{ date: '2026-03-10T00:00:00.000000000' }])
  expect(await bodiesOf('meeting/created-by-me')).toEqual([{ date: '2026-03-10' }])
  expect(await room(page, 'A501').innerText()).toContain('Hết chỗ')
  expect(await takenIn(page, 'A501')).toBe('Đã đặt: 08:30')
  await expectAccessible(page)
  await button(page, '12, T5 12/03/2026').click()
  await expect.poll(() => bodiesOf('get/list-meeting-resource')).toHaveLength(2)
  expect(await bodiesOf('meeting/filter')).toHaveLength(1)
  await button(page, '10, T3 10/03/2026').click()

  await room(page, 'A404').click()
  await expectAccessible(page)
  await button(page, 'Đặt lịch họp').click()
  await page.getByPlaceholder('Nhập nội dung cuộc họp').fill('Giao ban')
  await pickDay(page, 11)
  await chooseTimes(page, '09:00', '10:30')
  await page.getByPlaceholder('Chọn người chủ trì').click()
  await expect.poll(() => page.getByRole('option').count()).toBe(10)
  await expectAccessible(page)
  await choosePerson(page, 'Chọn người chủ trì', 'hung.dinh', 'Đinh Quang Hùng')
  expect(await button(page, 'Xác nhận').isDisabled()).toBe(true)
  await choosePerson(page, 'Thêm thành viên', 'tung.mac', 'Mạc Thanh Tùng')
  await choosePerson(page, 'Thêm thành viên', 'thuy.vu', 'Vũ Thị Thu Thủy')
  await expectAccessible(page)
  await button(page, 'Xác nhận').dblclick()
  await told(page, 'Đặt lịch họp thành công')
  expect(await bookings()).toEqual([
    {
      plannedDate: '2026-03-11T00:00:00.000000000',
      startTime: '09:00',
      endTime: '10:30',
      meetingId: null,
      meetingResourceId: 12,
      title: 'Giao ban',
      presidentId: 1005,
      sumParticipants: 5,
      contact: 'Bạch An Na 0540001001 anna.b@orsa.example',
      memberIds: [1006, 1002],
    },
  ])
  await page.getByText('Ngày mai').waitFor()
  await meeting(page, 'Giao ban').waitFor()
  await page.goBack()
  await expect.poll(() => takenIn(page, 'A404')).toBe('Đã đặt: 09:00, 09:30, 10:00')
})

test('a refused booking keeps what was typed, and people are asked before they lose it', async () => {
  const page = await app.goOn()
  await room(page, 'A403').click()
  await button(page, 'Đặt lịch họp').last().click()
  await page.getByPlaceholder('Nhập nội dung cuộc họp').fill('Họp nhanh')
  await chooseTimes(page, '00:00', '01:00')
  await choosePerson(page, 'Chọn người chủ trì', 'chau.cong', 'Minh Châu')
  await choosePerson(page, 'Thêm thành viên', 'tung.mac', 'Mạc Thanh Tùng')
  const path = 'calendar/v1.0/meeting/book-meeting'
  const refusal = { errorCode: '999', message: 'Phòng đang sửa chữa', data: null }
  await app.replies({ path, status: 400, reply: refusal })
  await button(page, 'Xác nhận').click()
  await told(page, 'Phòng đang sửa chữa')
  expect(await button(page, 'Xác nhận').isDisabled()).toBe(true)
  expect(await page.getByPlaceholder('Nhập nội dung cuộc họp').inputValue()).toBe('Họp nhanh')
  await button(page, 'Thêm một').click()
  await app.replies({ path, reply: refusal })
  await button(page, 'Xác nhận').click()
  await told(page, 'Đặt lịch họp không thành công')
  expect(await bookings()).toMatchObject([{ presidentId: 1016 }, { sumParticipants: 6 }])

  await page.goBack()
  await button(page, 'Ở lại').click()
  await button(page, 'Thêm một').click()
  // The bank books the room, but its answer gets lost, and the check fails. Still, the room isn't booked twice.
  await app.loseAnswer(path)
  await app.replies({ path: 'calendar/v1.0/meeting/created-by-me', isLost: true })
  await button(page, 'Xác nhận').click()
  await page.getByText('chưa rõ thao tác đã được ghi nhận hay chưa').click()
  await button(page, 'Xác nhận').click()
  await told(page, 'Đặt lịch họp thành công')
  expect(await bookings()).toHaveLength(3)
  await meeting(page, 'Họp nhanh').waitFor()
  for (let step = 0; step < 3; step++) await button(page, 'Ngày trước').click()
  await page.getByText('Chủ Nhật, ngày 08/03/2026').waitFor()
})

test('a meeting is changed and cancelled from its own page', async () => {
  const page = await app.open()
  await openRooms(page)
  await meeting(page, 'Họp nhóm phân tích').click()
  await page.getByText('Mỗi nhóm mang theo').waitFor()
  await expectAccessible(page)
  const title = page.getByPlaceholder('Nhập nội dung cuộc họp')

  await chooseAction(page, 'Chỉnh sửa')
  await title.fill('Họp nhóm A')
  await chooseTimes(page, '09:30', '10:00')
  await update(page)
  await page.getByRole('heading', { name: '12 - Họp nhóm A' }).waitFor()
  expect(await edits()).toMatchObject([
    { meetingId: 55, startTime: '09:30', plannedDate: '2026-03-10T00:00:00.000000000', presidentId: 1003 },
  ])

  await chooseAction(page, 'Chỉnh sửa')
  await pickDay(page, 12)
  await chooseTimes(page, '00:00', '01:30')
  await update(page)
  await page.getByText('00:00 - 01:30 · Thứ Năm, ngày 12/03/2026').waitFor()
  await chooseAction(page, 'Chỉnh sửa')
  await title.fill('Họp nhóm B')
  await update(page)
  await page.getByRole('heading', { name: '12 - Họp nhóm B' }).waitFor()
  expect((await edits()).at(-1)).toMatchObject({ plannedDate: '2026-03-12T00:00:00.000000000' })

  await app.replies({ path: 'calendar/v1.0/meeting/cancel-meeting', reply: { errorCode: '999', data: null } })
  await cancel(page)
  await told(page, 'Hủy lịch họp không thành công')
  await page.getByRole('alert').click()
  await cancel(page)
  await told(page, 'Hủy lịch họp thành công')
  expect(await bodiesOf('meeting/cancel-meeting')).toEqual([{ meetingId: 55 }, { meetingId: 55 }])
  await expect.poll(() => button(page, 'Thao tác khác').count()).toBe(0)
  await page.goBack()
  await expect.poll(() => takenIn(page, 'A404')).toBe('Trống cả ngày')
})

test('people can search for rooms, and the search stays when they choose another day', async () => {
  const page = await app.open()
  await openRooms(page)
  await button(page, 'Bộ lọc').click()
  await chooseTimes(page, '01:30', '03:00')
  await pickDay(page, 12)
  const seats = page.getByRole('textbox', { name: 'Sức chứa tối thiểu' })
  await seats.fill('20')
  await page.mouse.click(195, 10)
  await page.getByRole('checkbox', { name: 'Hoa tươi' }).check()
  await page.getByRole('checkbox', { name: 'Máy chiếu' }).check()
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  const question = (day: string) => ({
    codeOrNameMeeting: '',
    date: `${day}T00:00:00.000000000`,
    startTime: `${day}T01:30:00.000000000`,
    endTime: `${day}T03:00:00.000000000`,
    minFreeTime: 0,
    minScale: 20,
    sysCatIds: [3, 11],
    orgId: null,
  })
  await expect.poll(() => bodiesOf('search-advanced')).toEqual([question('2026-03-12')])
  await room(page, 'A404').waitFor()
  await app.replies({ path: 'calendar/v1.0/search-advanced', reply: { errorCode: '000', data: '[]' } })
  await button(page, '13, T6 13/03/2026').click()
  await page.getByText('Không tìm thấy phòng họp').waitFor()
  expect((await bodiesOf('search-advanced')).at(-1)).toEqual(question('2026-03-13'))
  await button(page, 'Xóa bộ lọc').click()
  await room(page, 'A201').waitFor()
})

test('the tablet shows a tapped meeting beside its list, and a booking above both', async () => {
  const page = await app.open({ size: 'tablet' })
  await button(page, 'Phòng họp').click()
  await room(page, 'A201').waitFor()
  await expectAccessible(page)
  await button(page, 'Phòng họp Nhập mã hoặc tên').click()
  await page.keyboard.type('A')
  await expect.poll(() => page.getByPlaceholder('Nhập mã hoặc tên').inputValue()).toBe('A')
  await page.keyboard.press('Backspace')
  await chooseTimes(page, '01:00', '02:00')
  await button(page, 'Xác nhận').click()
  await app.forget()
  await button(page, 'Bỏ 01:00 - 02:00').click()
  await expect.poll(() => bodiesOf('get/list-meeting-resource')).toHaveLength(1)
  expect(await bodiesOf('search-advanced')).toEqual([])

  const rooms = page
    .getByRole('region', { name: 'Danh sách phòng họp' })
    .getByRole('button', { name: /^A\d/ })
  await rooms.first().press('ArrowDown')
  await expect.poll(() => rooms.nth(1).evaluate((second) => second === document.activeElement)).toBe(true)
  await room(page, 'A404').click()
  await page.getByRole('heading', { name: 'Phòng họp 404 nhà A' }).waitFor()
  await button(page, 'Lịch họp đã đặt').click()
  await page.getByPlaceholder('Nhập mã hoặc tên').fill('lh57')
  await button(page, /^LH57/).click()
  await page.getByRole('heading', { name: /^15 - / }).waitFor()
  expect(await button(page, 'Thao tác khác').count()).toBe(0)
  await expectAccessible(page)
  await page
    .getByRole('group', { name: 'Danh sách phòng họp' })
    .getByRole('button', { name: 'Phòng họp' })
    .click()
  await page.getByRole('heading', { name: 'Phòng họp 404 nhà A' }).waitFor()

  await button(page, 'Đặt lịch').click()
  const title = page.getByPlaceholder('Nhập nội dung cuộc họp')
  await title.fill('Giao ban')
  await expectAccessible(page)
  await button(page, 'Quay lại').click()
  await button(page, 'Ở lại').click()
  await button(page, 'Văn bản').click()
  await button(page, 'Phòng họp').first().click()
  expect(await title.inputValue()).toBe('Giao ban')
  await pickDay(page, 11)
  await chooseTimes(page, '00:00', '00:30')
  await choosePerson(page, 'Chọn người chủ trì', 'hung.dinh', 'Đinh Quang Hùng')
  await choosePerson(page, 'Thêm thành viên', 'tung.mac', 'Mạc Thanh Tùng')
  await choosePerson(page, 'Thêm thành viên', 'thuy.vu', 'Vũ Thị Thu Thủy')
  await app.loseAnswer('calendar/v1.0/meeting/book-meeting')
  await button(page, 'Xác nhận').click()
  await told(page, 'Đặt lịch họp thành công')
  await button(page, 'Ngày đặt phòng 2026-03-11').waitFor()
  await meeting(page, '12 - Giao ban').click()
  await expectAccessible(page)
  await chooseAction(page, 'Chỉnh sửa')
  await title.waitFor()
  expect(await page.getByRole('dialog').count()).toBe(0)

  // Somebody else has changed the meeting first. People who leave the form see what the bank has stored.
  await title.fill('Giao ban tuần')
  const path = 'calendar/v1.0/meeting/edit-meeting'
  await app.replies({ path, afterWork: true, reply: { errorCode: '999', data: null } })
  await update(page)
  await told(page, 'Cập nhật lịch họp không thành công')
  await button(page, 'Quay lại').click()
  await button(page, 'Thoát').click()
  await meeting(page, '12 - Giao ban tuần').waitFor()
})

test('cancelling a meeting in a dialog closes it, and the meeting appears among the bookings despite a search', async () => {
  const page = await app.open({ size: 'tablet' })
  await button(page, 'Phòng họp').click()
  await button(page, 'Lịch họp đã đặt').click()
  await button(page, /^LH55 Đã đặt phòng/).waitFor()
  const rooms = page.getByRole('group', { name: 'Danh sách phòng họp' })
  await rooms.getByRole('button', { name: 'Phòng họp' }).click()
  await button(page, 'Bộ lọc').click()
  await page.getByRole('textbox', { name: 'Sức chứa tối thiểu' }).fill('5')
  await button(page, 'Xác nhận').click()
  await button(page, 'Bỏ 5 chỗ').waitFor()

  await room(page, 'A404').click()
  await meeting(page, '12 - Họp nhóm phân tích').waitFor()
  await app.forget()
  // Another tap on the open row loads it again.
  await room(page, 'A404').click()
  await expect.poll(() => bodiesOf('meeting/by-resource-and-date')).toHaveLength(1)
  await meeting(page, '12 - Họp nhóm phân tích').click()
  const detail = page.getByRole('dialog', { name: 'Họp nhóm phân tích' })
  await detail.getByText('Mỗi nhóm mang theo').waitFor()
  await detail.getByRole('button', { name: 'Thao tác khác' }).click()
  await button(page, 'Hủy lịch họp').click()
  await page
    .getByRole('dialog', { name: 'Hủy lịch họp' })
    .getByRole('button', { name: 'Hủy lịch họp' })
    .click()
  await told(page, 'Hủy lịch họp thành công')
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  await button(page, 'Lịch họp đã đặt').click()
  await button(page, /^LH55 Đã hủy/).waitFor()

  // If somebody else has cancelled the meeting first, the page shows that it is cancelled.
  const path = 'calendar/v1.0/meeting/cancel-meeting'
  await app.replies({ path, afterWork: true, reply: { errorCode: '999', data: null } })
  await page
    .getByRole('article')
    .filter({ hasText: 'LH56' })
    .getByRole('button', { name: 'Thao tác khác' })
    .click()
  await button(page, 'Hủy lịch họp').click()
  await page
    .getByRole('dialog', { name: 'Hủy lịch họp' })
    .getByRole('button', { name: 'Hủy lịch họp' })
    .click()
  await told(page, 'Hủy lịch họp không thành công')
  await button(page, /^LH56 Đã hủy/).waitFor()
})

test('people see what somebody else has changed before they change a meeting, and wherever they open it', async () => {
  const [page, other] = [await app.open({ size: 'tablet' }), await app.open({ as: 'khanh.cao' })]
  await button(page, 'Phòng họp').click()
  await button(page, 'Lịch họp đã đặt').click()
  await button(page, /^LH55/).click()
  await chooseAction(page, 'Chỉnh sửa')
  await page.getByPlaceholder('Nhập nội dung cuộc họp').fill('Họp nhóm A')

  await openRooms(other)
  await room(other, 'A404').click()
  await meeting(other, '12 - Họp nhóm phân tích').click()
  await chooseAction(other, 'Chỉnh sửa')
  await other.getByPlaceholder('Nhập thông tin người chuẩn bị').fill('Cao Bảo Khánh')
  await update(other)
  await told(other, 'Cập nhật lịch họp thành công')

  await update(page)
  await told(page, 'Nội dung này vừa được thay đổi. Vui lòng kiểm tra lại.')
  expect(await page.getByPlaceholder('Nhập thông tin người chuẩn bị').inputValue()).toBe('Cao Bảo Khánh')
  expect(await edits()).toHaveLength(1)
  await update(page)
  await told(page, 'Cập nhật lịch họp thành công')
  expect((await edits()).at(-1)).toMatchObject({ title: 'Họp nhóm A', contact: 'Cao Bảo Khánh' })

  await cancel(other)
  const changed = 'Nội dung này vừa được thay đổi. Vui lòng kiểm tra lại.'
  await told(other, `${changed}\nHọp nhóm A\nA404 · 09:00 - 10:00 · 10/03/2026`)
  await other.getByRole('heading', { name: '12 - Họp nhóm A' }).waitFor()
  await other.getByRole('alert').click()
  await cancel(other)
  await told(other, 'Hủy lịch họp thành công')
  await button(page, /^LH55 Đã đặt phòng/).click()
  await page.getByText('Hôm nay Đã hủy').waitFor()
  await button(page, /^LH55 Đã hủy/).waitFor()
  await expectAccessible(page)
})

test("a meeting outside the bank's rooms is shown without a room", async () => {
  const page = await app.open({ as: 'hanh.ta', size: 'tablet' })
  await button(page, 'Phòng họp').click()
  await button(page, 'Lịch họp đã đặt').click()
  await pickDay(page, 11)
  await button(page, /^LH63/).click()
  await page.getByRole('heading', { name: '0 - Hội thảo ngân hàng số' }).waitFor()
  await expectAccessible(page)
  expect(await bodiesOf('meeting/meeting-resource-detail')).not.toContainEqual({ meetingResourceId: 0 })
})

test('people who keep the schedule of meetings can change approved ones', async () => {
  const page = await app.open({ as: 'khanh.cao' })
  await openRooms(page)
  await room(page, 'A402').click()
  await meeting(page, 'Trình bày bản thử nghiệm').waitFor()
  await button(page, 'Thao tác khác').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Chỉnh sửa' }).waitFor()
})
