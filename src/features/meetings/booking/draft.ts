import { dayOf, formatDate, formatDateText, formatDayBound, tryParseDateTime } from '../../../models/dates'
import { equal } from '../../../models/equality'
import { sameWords } from '../../../models/sameWords'
import type { UserInfo } from '../../../models/UserInfo'
import type { Meeting } from '../../../services/meetings/Meeting'
import type { MeetingBookingRequest } from '../../../services/meetings/MeetingBookingRequest'
import { MeetingRoom } from '../../../services/meetings/MeetingRoom'
import { MeetingStatus } from '../../../services/meetings/MeetingStatus'
import type { BusyTime } from '../../../services/meetings/RoomAvailability'
import type { ClockTimes } from '../../../services/meetings/RoomSearchParams'
import { StaffContact } from '../../../services/people/StaffContact'
import { isGivenUp } from '../rules'

export interface BookingDraft {
  /** People can't change the room in the form. */
  readonly room: MeetingRoom
  readonly day: Date
  readonly times: ClockTimes | null
  readonly title: string
  readonly president: StaffContact | null
  readonly sumParticipants: number
  readonly members: readonly StaffContact[]
  /** The person who prepares the meeting, and how to reach them. */
  readonly contact: string
}

export const newDraft = (
  room: MeetingRoom,
  day: Date,
  { fullName, mobilePhone, email }: UserInfo,
): BookingDraft => ({
  room,
  day: dayOf(day),
  times: null,
  title: '',
  president: null,
  sumParticipants: 5,
  members: [],
  contact: `${fullName} ${mobilePhone} ${email}`,
})

export const draftOf = (meeting: Meeting): BookingDraft => ({
  room: (meeting.meetingResource ?? new MeetingRoom()).with({ meetingResourceId: meeting.meetingResourceId }),
  // If the planned date can't be read, the day comes from the start time.
  day: dayOf(
    tryParseDateTime(meeting.plannedDate ?? '') ?? tryParseDateTime(meeting.startTime) ?? new Date(),
  ),
  times: timesOf(meeting),
  title: meeting.title ?? '',
  president: meeting.president && StaffContact.fromUserInfo(meeting.president),
  sumParticipants: meeting.sumParticipants,
  members: meeting.participants ?? [],
  contact: meeting.contact ?? '',
})

function timesOf({ startTime, endTime }: Meeting): ClockTimes | null {
  const [start, end] = [startTime, endTime].map((text) => formatDateText('HH:mm', text))
  return start && end ? [start, end] : null
}

export const isComplete = ({ times, title, president, members, contact }: BookingDraft) =>
  times !== null && title !== '' && president !== null && members.length > 0 && contact !== ''

/**
 * Removes the time of the meeting that is being changed, because it counts as free. While the meeting is unconfirmed,
 * its time isn't in `taken`.
 */
export function takenByOthers(taken: readonly BusyTime[], meeting: Meeting | null) {
  if (!meeting || meeting.progressStatus === MeetingStatus.toConfirm) return taken
  const own = taken.findIndex(
    ({ startTime, endTime }) =>
      isSameTime(startTime, meeting.startTime) && isSameTime(endTime, meeting.endTime),
  )
  return own < 0 ? taken : taken.toSpliced(own, 1)
}

/** Compares the times as people see them, because only some services write a time zone. */
const isSameTime = (one: string | null, other: string) =>
  formatDateText('HH:mm dd/MM/yyyy', one) === formatDateText('HH:mm dd/MM/yyyy', other)

/** `meetingId` is null for a new meeting. */
export function bookingRequest(draft: BookingDraft, meetingId: number | null): MeetingBookingRequest {
  const { room, day, times, title, president, sumParticipants, members, contact } = draft
  const [startTime, endTime] = times ?? ['', '']
  return {
    plannedDate: formatDayBound(day),
    startTime,
    endTime,
    meetingId,
    meetingResourceId: room.meetingResourceId ?? 0,
    title,
    presidentId: president?.staffId ?? 0,
    sumParticipants,
    contact,
    memberIds: members.map(({ staffId }) => staffId),
  }
}

/** Returns the values that the bank stores. The members are a set, because the bank may change their order. */
export function keptOf(draft: BookingDraft) {
  const { memberIds, ...others } = bookingRequest(draft, null)
  return { ...others, memberIds: new Set(memberIds) }
}

/**
 * Returns a function that tells whether a meeting has the values of the draft. Cancelled and refused ones don't count.
 */
export const isBookedAs = (draft: BookingDraft) => (meeting: Meeting) =>
  !isGivenUp(meeting) && sameWords(keptOf(draftOf(meeting)), keptOf(draft))

/**
 * Whether a colleague has changed the meeting since the list was loaded. Such a meeting can't be cancelled from the
 * list. Lists may lack some values, such as the room. These aren't compared, because otherwise the meeting would always
 * count as changed.
 */
export function isAnother(now: Meeting, listed: Meeting) {
  const present = seenOf(now)
  return seenOf(listed).some((seen, index) => seen && !equal(seen, present[index]))
}

function seenOf(meeting: Meeting) {
  const { title, day, times } = draftOf(meeting)
  return [title, day, times, meeting.meetingResourceId]
}

/** Names a booking in messages. Room and time distinguish it from others with the same title. */
export const nameOf = ({ title, room, times, day }: BookingDraft) =>
  `${title}\n${[room.code, times?.join(' - '), formatDate('dd/MM/yyyy', day)].filter(Boolean).join(' · ')}`
