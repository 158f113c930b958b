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

/** What is filled into the form of a booking. */
export interface BookingDraft {
  /** Only shown: another one has its own form. */
  readonly room: MeetingRoom
  readonly day: Date
  readonly times: ClockTimes | null
  readonly title: string
  readonly president: StaffContact | null
  readonly sumParticipants: number
  readonly members: readonly StaffContact[]
  /** Who prepares the meeting, and how to reach that person. */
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
  // A day that can't be read stands in the time, too.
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

/** A meeting that is changed may keep its own time, unless that has never been confirmed. */
export function takenByOthers(taken: readonly BusyTime[], meeting: Meeting | null) {
  if (!meeting || meeting.progressStatus === MeetingStatus.toConfirm) return taken
  const own = taken.findIndex(
    ({ startTime, endTime }) =>
      isSameTime(startTime, meeting.startTime) && isSameTime(endTime, meeting.endTime),
  )
  return own < 0 ? taken : taken.toSpliced(own, 1)
}

/** As people see them: one service may write a zone, and the other none. */
const isSameTime = (one: string | null, other: string) =>
  formatDateText('HH:mm dd/MM/yyyy', one) === formatDateText('HH:mm dd/MM/yyyy', other)

/** Without a number of its own the meeting is a new one. */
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

/** What the bank keeps of it: the members in an order of its own. */
export function keptOf(draft: BookingDraft) {
  const { memberIds, ...others } = bookingRequest(draft, null)
  return { ...others, memberIds: new Set(memberIds) }
}

/** Whether the bank has a meeting as it was asked for. */
export const isBookedAs = (draft: BookingDraft) => (meeting: Meeting) =>
  !isGivenUp(meeting) && sameWords(keptOf(draftOf(meeting)), keptOf(draft))

/**
 * Whether a colleague has made another meeting of it than people see in a list. What the list leaves out says nothing: else they
 * could never cancel it there.
 */
export function isAnother(now: Meeting, listed: Meeting) {
  const present = seenOf(now)
  return seenOf(listed).some((seen, index) => seen && !equal(seen, present[index]))
}

function seenOf(meeting: Meeting) {
  const { title, day, times } = draftOf(meeting)
  return [title, day, times, meeting.meetingResourceId]
}

/** In words that tell it from others with the same title. */
export const nameOf = ({ title, room, times, day }: BookingDraft) =>
  `${title}\n${[room.code, times?.join(' - '), formatDate('dd/MM/yyyy', day)].filter(Boolean).join(' · ')}`
