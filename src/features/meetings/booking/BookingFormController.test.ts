import { beforeEach, expect, test, vi } from 'vitest'
import { Meeting } from '../../../services/meetings/Meeting'
import type { MeetingBookingRequest } from '../../../services/meetings/MeetingBookingRequest'
import type { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { MeetingRoom } from '../../../services/meetings/MeetingRoom'
import { MeetingStatus } from '../../../services/meetings/MeetingStatus'
import { BusyTime } from '../../../services/meetings/RoomAvailability'
import { StaffContact } from '../../../services/people/StaffContact'
import { toasts } from '../../../ui_kit/toasts/toasts'
import { BookingFormController } from './BookingFormController'
import { draftOf } from './draft'

vi.mock('../askAboutMeeting', () => ({ askAboutMeeting: async () => true }))

const opened = new Meeting({
  id: 55,
  meetingResourceId: 12,
  meetingResource: new MeetingRoom({ meetingResourceId: 12, name: 'Phòng 404' }),
  title: 'Giao ban',
  plannedDate: '2024-03-05T00:00:00',
  startTime: '2024-03-05T09:00:00',
  endTime: '2024-03-05T10:00:00',
  participants: [new StaffContact({ staffId: 1006 })],
  contact: 'An Na',
  progressStatus: MeetingStatus.booked,
})

let stored: Meeting
const meetings = {
  getMeetingDetail: vi.fn(async () => stored),
  getTimeMeeting: vi.fn(async (): Promise<readonly BusyTime[]> => []),
  editMeeting: vi.fn(async ({ title }: MeetingBookingRequest) => {
    stored = stored.with({ title })
  }),
}
let booking: BookingFormController

beforeEach(() => {
  vi.clearAllMocks()
  stored = opened
  booking = new BookingFormController(draftOf(opened), opened, meetings as unknown as MeetingRepository)
})

test('what somebody else has changed since the form opened is shown first, and not undone', async () => {
  booking.changed({ title: 'Giao ban tuần' })
  const meetingResource = new MeetingRoom({ meetingResourceId: 13, name: 'Phòng 501' })
  const startTime = '2024-03-05T08:30:00'
  stored = opened.with({ meetingResourceId: 13, meetingResource, startTime, contact: 'Thanh Tùng' })
  expect(await booking.confirmed()).toBe(false)
  expect(meetings.editMeeting).not.toHaveBeenCalled()
  expect(booking.form.state.values).toMatchObject({
    room: { name: 'Phòng 501' },
    times: ['08:30', '10:00'],
    title: 'Giao ban tuần',
  })
  expect(meetings.getTimeMeeting).toHaveBeenLastCalledWith(13, expect.any(Date), expect.anything())

  expect(await booking.confirmed()).toBe(true)
  expect(meetings.editMeeting).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({
      meetingResourceId: 13,
      startTime: '08:30',
      title: 'Giao ban tuần',
      contact: 'Thanh Tùng',
    }),
  )
})

test('the new time of a meeting that was moved meanwhile doesn’t count as taken', async () => {
  const times = { startTime: '2024-03-05T14:00:00', endTime: '2024-03-05T15:00:00' }
  stored = opened.with(times)
  meetings.getTimeMeeting.mockResolvedValueOnce([new BusyTime(times)])
  await booking.opened()
  expect(booking.taken.state.value).toEqual([])
})

test('the person’s own change, whose answer was lost, doesn’t count as somebody else’s', async () => {
  // Members chosen from the directory have more values than those of a loaded meeting, such as a position.
  const members = [1002, 1006].map((staffId) => new StaffContact({ staffId, position: 'Chuyên viên' }))
  booking.changed({ members })
  meetings.editMeeting.mockImplementationOnce(async () => {
    meetings.getMeetingDetail.mockRejectedValueOnce(new Error('No answer'))
    stored = opened.with({ participants: [1006, 1002].map((staffId) => new StaffContact({ staffId })) })
    throw new Error('No answer')
  })
  expect(await booking.confirmed()).toBe(false)
  expect(await booking.confirmed()).toBe(true)
  expect(meetings.editMeeting).toHaveBeenCalledOnce()
})

test.each([
  [MeetingStatus.cancelled, 'Đã hủy'],
  [MeetingStatus.approved, 'Đã duyệt'],
])('a meeting that can’t be edited stays as it is: %i, %s', async (progressStatus, progressStatusMessage) => {
  const told = vi.spyOn(toasts, 'show')
  booking.changed({ title: 'Giao ban tuần' })
  stored = opened.with({ progressStatus, progressStatusMessage })
  expect(await booking.confirmed()).toBe(false)
  expect(meetings.editMeeting).not.toHaveBeenCalled()
  expect(booking.state.isRefused).toBe(true)
  expect(told.mock.lastCall?.[0]).toMatchObject({ message: expect.stringContaining(progressStatusMessage) })
})
