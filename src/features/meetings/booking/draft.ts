import { startOfDay } from 'date-fns'
import { formatDateText, formatDayBound, parseDateTimeOrNow, tryParseDateTime } from '../../../models/dates'
import { equal } from '../../../models/equality'
import { sameWords } from '../../../models/sameWords'
import type { UserInfo } from '../../../models/UserInfo'
import type { Meeting } from '../../../services/meetings/Meeting'
import type { MeetingBookingRequest } from '../../../services/meetings/MeetingBookingRequest'
import type { BusyTime } from '../../../services/meetings/RoomAvailability'
import type { ClockTimes } from '../../../services/meetings/RoomSearchParams'
import { StaffContact } from '../../../services/people/StaffContact'

/** What is filled into the form of a booking. */
export interface BookingDraft {
  readonly day: Date
  readonly times: ClockTimes | null
  readonly title: string
  readonly president: StaffContact | null
  readonly sumParticipants: number
  readonly members: readonly StaffContact[]
  /** Who prepares the meeting, and how to reach that person. */
  readonly contact: string
}

export const newDraft = (day: Date, { fullName, mobilePhone, email }: UserInfo): BookingDraft => ({
  day: startOfDay(day),
  times: null,
  title: '',
  president: null,
  sumParticipants: 5,
  members: [],
  contact: `${fullName} ${mobilePhone} ${email}`,
})

export const draftOf = (meeting: Meeting): BookingDraft => ({
  day: startOfDay(parseDateTimeOrNow(meeting.plannedDate ?? meeting.startTime) as Date),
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

/** A meeting that is changed may keep its own time, unless that has never been confirmed. */
export function takenByOthers(taken: readonly BusyTime[], meeting: Meeting | null) {
  if (!meeting || meeting.progressStatus === 100) return taken
  const own = taken.findIndex(
    ({ startTime, endTime }) =>
      isSameTime(startTime, meeting.startTime) && isSameTime(endTime, meeting.endTime),
  )
  return own < 0 ? taken : taken.toSpliced(own, 1)
}

const isSameTime = (one: string | null, other: string) =>
  equal(tryParseDateTime(one ?? ''), tryParseDateTime(other))

/** Without a number of its own the meeting is a new one. */
export function bookingRequest(
  draft: BookingDraft,
  meetingResourceId: number,
  meetingId: number | null,
): MeetingBookingRequest {
  const { day, times, title, president, sumParticipants, members, contact } = draft
  const [startTime, endTime] = times ?? ['', '']
  return {
    plannedDate: formatDayBound(day),
    startTime,
    endTime,
    meetingId,
    meetingResourceId,
    title,
    presidentId: president?.staffId ?? 0,
    sumParticipants,
    contact,
    memberIds: members.map(({ staffId }) => staffId),
  }
}

/** Whether the bank has a meeting as it was asked for, which is neither refused nor cancelled. */
export const isBookedAs = (request: MeetingBookingRequest) => (meeting: Meeting) =>
  ![300, 400].includes(meeting.progressStatus) &&
  sameWords(bookingRequest(draftOf(meeting), meeting.meetingResourceId, request.meetingId), request)
