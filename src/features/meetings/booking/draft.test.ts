import { expect, test } from 'vitest'
import { UserInfo } from '../../../models/UserInfo'
import { Meeting } from '../../../services/meetings/Meeting'
import { BusyTime } from '../../../services/meetings/RoomAvailability'
import { StaffContact } from '../../../services/people/StaffContact'
import {
  type BookingDraft,
  bookingRequest,
  draftOf,
  isAnother,
  isBookedAs,
  isComplete,
  takenByOthers,
} from './draft'

const [tung, thuy] = [1006, 1002].map((staffId) => new StaffContact({ staffId })) as [
  StaffContact,
  StaffContact,
]

const meeting = new Meeting({
  id: 55,
  meetingResourceId: 12,
  title: 'Giao ban',
  plannedDate: '2024-03-05T00:00:00',
  startTime: '2024-03-05T08:15:00',
  endTime: '2024-03-05T09:00:00',
  president: new UserInfo({ employeeId: 1005 }),
  participants: [tung, thuy],
  sumParticipants: 5,
  contact: 'An Na',
  progressStatus: 201,
})

test('an unchanged meeting is sent as it was loaded, and recognised by its values', () => {
  const draft = draftOf(meeting)
  expect(bookingRequest(draft, 55)).toEqual({
    plannedDate: '2024-03-05T00:00:00.000000000',
    startTime: '08:15',
    endTime: '09:00',
    meetingId: 55,
    meetingResourceId: 12,
    title: 'Giao ban',
    presidentId: 1005,
    sumParticipants: 5,
    contact: 'An Na',
    memberIds: [1006, 1002],
  })
  expect(isBookedAs(draft)(meeting)).toBe(true)
  // The bank may return the members in a different order.
  expect(isBookedAs(draft)(meeting.with({ participants: [thuy, tung] }))).toBe(true)
  expect(isBookedAs(draft)(meeting.with({ participants: [tung] }))).toBe(false)
  expect(isBookedAs({ ...draft, title: 'Khác' })(meeting)).toBe(false)
  for (const progressStatus of [300, 400]) {
    expect(isBookedAs(draft)(meeting.with({ progressStatus }))).toBe(false)
  }
})

test.each([null, '', '05/03/2024'])('a meeting stays on its day if the planned date is %j', (plannedDate) => {
  expect(bookingRequest(draftOf(meeting.with({ plannedDate })), 55)).toEqual(
    bookingRequest(draftOf(meeting), 55),
  )
})

test.each<[string, Partial<Meeting>, boolean]>([
  ['as it was', {}, false],
  ['without its room', { meetingResourceId: 0, meetingResource: null }, false],
  ['without its title and its day', { title: null, plannedDate: null }, false],
  ['with another title', { title: 'Họp nhóm' }, true],
  ['in another room', { meetingResourceId: 999 }, true],
  ['at another time', { endTime: '2024-03-05T17:45:00' }, true],
])('a meeting that the list shows %s (%o) counts as changed: %s', (_, listed, isOther) => {
  expect(isAnother(meeting, meeting.with(listed))).toBe(isOther)
})

test.each<[string, Partial<BookingDraft>, boolean]>([
  ['everything', {}, true],
  ['a title of spaces', { title: ' ' }, true],
  ['0 participants', { sumParticipants: 0 }, true],
  ['no title', { title: '' }, false],
  ['no time', { times: null }, false],
  ['no president', { president: null }, false],
  ['no members', { members: [] }, false],
  ['no preparer', { contact: '' }, false],
])('with %s (%o) the booking can be sent: %s', (_, changes, expected) => {
  expect(isComplete({ ...draftOf(meeting), ...changes })).toBe(expected)
})

test('a meeting’s own time counts as free, unless the meeting still has to be confirmed', () => {
  const own = new BusyTime({ startTime: '2024-03-05T08:15:00', endTime: '2024-03-05T09:00:00' })
  const other = new BusyTime({ startTime: '2024-03-05T08:15:00', endTime: '2024-03-05T09:30:00' })
  expect(takenByOthers([other, own], meeting)).toEqual([other])
  const withZone = own.with({ startTime: `${own.startTime}Z`, endTime: `${own.endTime}Z` })
  expect(takenByOthers([other, withZone], meeting)).toEqual([other])
  expect(takenByOthers([other, own], meeting.with({ progressStatus: 100 }))).toEqual([other, own])
  expect(takenByOthers([other, own], null)).toEqual([other, own])
})
