import { addDays, startOfDay } from 'date-fns'
import { expect, test, vi } from 'vitest'
import { formatDate } from '../src/models/dates'
import { refusalOf } from '../src/network/refusalOf'
import { DashboardRepository } from '../src/services/dashboard/DashboardRepository'
import type { MeetingBookingRequest } from '../src/services/meetings/MeetingBookingRequest'
import { MeetingRepository } from '../src/services/meetings/MeetingRepository'
import { anyRoom, type RoomSearchParams } from '../src/services/meetings/RoomSearchParams'
import { startTestBank } from './testBank'

vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T09:00') })
const bank = startTestBank()
const today = startOfDay(new Date())

const booking: MeetingBookingRequest = {
  plannedDate: '2024-03-05T00:00:00.000000000',
  startTime: '13:30',
  endTime: '15:00',
  meetingId: null,
  meetingResourceId: 12,
  title: 'Giao ban',
  presidentId: 1005,
  sumParticipants: 5,
  contact: 'A',
  memberIds: [1006],
}

const outcomeOf = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    (error) => refusalOf(error)?.message,
  )

test('a new meeting occupies its room at once, until it is moved or cancelled', async () => {
  const meetings = new MeetingRepository()
  await bank.signIn('anna.b')
  const timesOf = async (day = today) =>
    (await meetings.getTimeMeeting(12, day)).map(({ startTime }) => startTime?.slice(11, 16))
  expect(await timesOf()).toEqual(['09:00', '10:00'])
  await meetings.bookMeeting(booking)
  expect(await timesOf()).toEqual(['09:00', '10:00', '13:30'])
  const own = (await meetings.getCreatedByMe(today)).find(({ title }) => title === 'Giao ban')
  const id = own?.id ?? 0
  await meetings.editMeeting({ ...booking, meetingId: id, plannedDate: '2024-03-06T00:00:00.000000000' })
  expect([await timesOf(), await timesOf(addDays(today, 1))]).toEqual([['09:00', '10:00'], ['13:30']])
  await meetings.cancelMeeting(id)
  expect(await timesOf(addDays(today, 1))).toEqual([])
  expect(await meetings.getCreatedByMe(addDays(today, 1))).toMatchObject([{ id, progressStatus: 400 }])
  expect(await meetings.getByResourceAndDate(12, addDays(today, 1))).toEqual([])
})

test('the bank refuses impossible meetings, and tells why', async () => {
  await bank.signIn('anna.b')
  const book = (changes: Partial<MeetingBookingRequest>) =>
    outcomeOf(new MeetingRepository().bookMeeting({ ...booking, ...changes }))
  expect(await book({ startTime: '08:30', endTime: '09:30' })).toMatch(/đã có người đặt/)
  expect(await book({ startTime: '15:00' })).toMatch(/Giờ kết thúc/)
  expect(await book({ title: ' ' })).toMatch(/Chưa nhập/)
  expect(await book({ meetingResourceId: 61 })).toMatch(/Không tìm thấy phòng/)
  expect(await book({ memberIds: [1] })).toMatch(/Không tìm thấy người/)
  expect(await book({ startTime: '08:30', endTime: '09:00' })).toBe('done')
})

test('only those who have booked a meeting or keep the schedule can change it', async () => {
  const meetings = new MeetingRepository()
  const mayEdit = async (meetingId: number) => {
    const { meetingResourceId } = await meetings.getMeetingDetail(meetingId)
    const request = { ...booking, meetingId, meetingResourceId, startTime: '17:00', endTime: '17:30' }
    return (await outcomeOf(meetings.editMeeting(request))) === 'done'
  }
  await bank.signIn('anna.b')
  expect(await outcomeOf(meetings.cancelMeeting(58))).toMatch(/không được hủy/)
  expect([await mayEdit(55), await mayEdit(56), await mayEdit(58)]).toEqual([true, false, false])
  expect((await meetings.getByResourceAndDate(12, today)).map((each) => each.isEditable)).toEqual([
    false,
    true,
  ])
  await bank.signIn('khanh.cao')
  expect([await mayEdit(56), await mayEdit(57)]).toEqual([true, false])
})

test('home counts the rooms with free time left, and a search narrows them', async () => {
  const meetings = new MeetingRepository()
  await bank.signIn('anna.b')
  const rooms = await meetings.getMeetingResources(today)
  const free = rooms.filter(({ status }) => status)
  expect(rooms).toHaveLength(60)
  expect(free.length).toBeGreaterThan(30)
  expect(free.length).toBeLessThan(55)
  expect(await new DashboardRepository().countEmptyMeeting()).toBe(free.length)
  expect(rooms[12]?.status).toBeNull()

  const search = async (params: Partial<RoomSearchParams>) =>
    (await meetings.searchAdvanced(today, { ...anyRoom, ...params })).map(
      ({ basicMeetingResourceDTO }) => basicMeetingResourceDTO?.meetingResourceId,
    )
  expect(await search({})).toHaveLength(rooms.length)
  expect(await search({ times: ['08:00', '09:00'], minScale: 20, sysCatIds: [3, 11] })).toContain(12)
  expect(await search({ times: ['08:00', '09:30'] })).not.toContain(12)
  expect(await search({ minFreeTime: 6 })).toContain(12)
  expect(await search({ minFreeTime: 7 })).not.toContain(12)
  expect(await search({ codeOrNameMeeting: formatDate('yyyy', today) })).toEqual([])
})
