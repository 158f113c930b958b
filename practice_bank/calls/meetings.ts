import { addMinutes, differenceInMinutes, isSameDay, startOfDay } from 'date-fns'
import { containsText } from '../../src/models/diacritics'
import type { MeetingBookingRequest } from '../../src/services/meetings/MeetingBookingRequest'
import { MeetingStatus } from '../../src/services/meetings/MeetingStatus'
import type { Bank } from '../Bank'
import { type Call, type Calls, limited, Refusal } from '../Call'
import { halfHour, inventMeetings, meetingStatuses, type PracticeMeeting } from '../data/meetings'
import { hasRole, type Person } from '../data/Person'
import { findPerson } from '../data/people'
import {
  findRoom,
  meetingRooms,
  type PracticeRoom,
  roomEquipment,
  roomServices,
  roomWithoutMark,
} from '../data/rooms'
import { findUnit, isWithin } from '../data/units'
import { atTime, readTime, timeOf } from '../dates'
import { contactRecord, userRecord } from '../records'

export const meetingsOf = (bank: Bank) => bank.keep('meetings', () => inventMeetings(bank.now()))

export const meetingCalls: Calls = {
  'calendar/v1.0/count-empty-meeting': ({ bank, body }: Call<OnDay>) =>
    roomsOn(bank, readTime(body.date)).filter(({ hasFreeTime }) => hasFreeTime).length,

  'calendar/v1.0/get/list-meeting-resource': ({ bank, body }: Call<OnDay>) =>
    roomsOn(bank, readTime(body.date)).map(availabilityRecord),

  'calendar/v1.0/search-advanced': ({ bank, body }: Call<RoomQuestion>) => {
    const day = readTime(body.date)
    return roomsOn(bank, day)
      .filter(({ room, taken }) => fits(room, body) && isFree(taken, day, body))
      .map(availabilityRecord)
  },

  'calendar/v1.0/meeting/filter': () => ({
    services: roomServices.map(featureRecord),
    equipment: roomEquipment.map(featureRecord),
  }),

  'calendar/v1.0/get-time-meeting': ({ bank, body }: Call<RoomOnDay>) =>
    takenTimes(meetingsOn(bank, readTime(body.date)), roomOf(body.meetingResourceId)).map(timeRecord),

  'calendar/v1.0/meeting/meeting-resource-detail': ({ body }: Call<RoomOnDay>) =>
    roomRecord(roomOf(body.meetingResourceId)),

  'calendar/v1.0/meeting/by-resource-and-date': ({ bank, person, body }: Call<RoomOnDay>) => {
    const room = roomOf(body.meetingResourceId)
    return meetingsOn(bank, readTime(body.date))
      .filter((meeting) => meeting.room === room && meeting.status !== MeetingStatus.cancelled)
      .map(writtenFor(person))
  },

  'calendar/v1.0/meeting/created-by-me': ({ bank, person, body }: Call<OnDay>) =>
    meetingsOn(bank, readTime(body.date))
      .filter(({ bookedBy }) => bookedBy === person)
      .map(writtenFor(person)),

  'calendar/v1.0/meeting/meeting-detail': ({ bank, person, body }: Call<AskedMeeting>) =>
    writtenFor(person)(meetingOf(bank, body.meetingId)),

  'calendar/v1.0/meeting/book-meeting': ({ bank, person, body }: Call<MeetingBookingRequest>) => {
    const meetings = meetingsOf(bank)
    meetings.push({
      ...readBooking(bank, body),
      id: Math.max(...meetings.map(({ id }) => id)) + 1,
      otherRooms: '',
      status: MeetingStatus.booked,
      bookedBy: person,
      recurrence: 0,
      hasVisitors: false,
      summary: null,
      preparation: null,
      note: null,
    })
  },

  'calendar/v1.0/meeting/edit-meeting': ({ bank, person, body }: Call<MeetingBookingRequest>) => {
    const meeting = meetingOf(bank, body.meetingId ?? 0)
    if (!mayEdit(person, meeting)) throw refused('Đồng chí không được sửa lịch họp này')
    replace(bank, meeting, readBooking(bank, body))
  },

  'calendar/v1.0/meeting/cancel-meeting': ({ bank, person, body }: Call<AskedMeeting>) => {
    const meeting = meetingOf(bank, body.meetingId)
    if (!mayCancel(person, meeting)) throw refused('Đồng chí không được hủy lịch họp này')
    replace(bank, meeting, { status: MeetingStatus.cancelled })
  },
}

interface OnDay {
  readonly date: string
}

interface RoomOnDay extends OnDay {
  readonly meetingResourceId: number
}

interface AskedMeeting {
  readonly meetingId: number
}

interface RoomQuestion extends OnDay {
  readonly codeOrNameMeeting: string
  readonly startTime: string | null
  readonly endTime: string | null
  /** In hours. */
  readonly minFreeTime: number
  readonly minScale: number
  readonly sysCatIds: readonly number[]
  readonly orgId: number | null
}

/** The application shows the message of a refusal if its status is 400. */
const refused = (message: string) => new Refusal('400', message, 400)

function found<Found>(thing: Found | undefined, name: string) {
  if (!thing) throw refused(`Không tìm thấy ${name}`)
  return thing
}

const roomOf = (id: number) => found(findRoom(id), 'phòng họp')
const attendeeOf = (id: number) => found(findPerson(id), 'người tham dự')
const meetingOf = (bank: Bank, id: number) =>
  found(
    meetingsOf(bank).find((meeting) => meeting.id === id),
    'lịch họp',
  )

const meetingsOn = (bank: Bank, day: Date) =>
  meetingsOf(bank)
    .filter(({ start }) => isSameDay(start, day))
    .sort((a, b) => Number(a.start) - Number(b.start))

const isGivenUp = ({ status }: PracticeMeeting) =>
  status === MeetingStatus.refused || status === MeetingStatus.cancelled

const takenTimes = (meetings: readonly PracticeMeeting[], room: PracticeRoom) =>
  meetings.filter(
    (meeting) => meeting.room === room && meeting.status !== MeetingStatus.toConfirm && !isGivenUp(meeting),
  )

/** Returns every room, with the meetings that occupy it on this day. */
function roomsOn(bank: Bank, day: Date) {
  const meetings = meetingsOn(bank, day)
  const times = Array.from({ length: 16 }, (_, place) => halfHour(day, place))
  return meetingRooms.map((room) => {
    const taken = takenTimes(meetings, room)
    const isFreeAt = (time: Date) => !taken.some(({ start, end }) => start <= time && time < end)
    return { room, taken, hasFreeTime: room.id === roomWithoutMark ? null : times.some(isFreeAt) }
  })
}

const availabilityRecord = ({ room, taken, hasFreeTime }: ReturnType<typeof roomsOn>[number]) => ({
  basicMeetingResourceDTO: roomRecord(room),
  status: hasFreeTime,
  meetingTimes: taken.map(timeRecord),
})

function fits(
  { code, facts }: PracticeRoom,
  { codeOrNameMeeting, minScale, sysCatIds, orgId }: RoomQuestion,
) {
  const featureIds = facts ? [...facts.services, ...facts.equipment].map(({ id }) => id) : []
  return (
    [code, facts?.name ?? ''].some((text) => containsText(text, codeOrNameMeeting.trim())) &&
    (facts?.seats ?? 0) >= minScale &&
    sysCatIds.every((id) => featureIds.includes(id)) &&
    (orgId === null || (facts !== null && isWithin(facts.unit, findUnit(orgId)?.path ?? '-')))
  )
}

/**
 * Whether the room is free during the whole range, and for `minFreeTime` hours without a break between 08:00 and 17:30.
 */
function isFree(taken: readonly PracticeMeeting[], day: Date, asked: RoomQuestion) {
  const { startTime, endTime, minFreeTime } = asked
  const range = startTime && endTime ? { start: readTime(startTime), end: readTime(endTime) } : null
  if (range && taken.some((meeting) => overlap(meeting, range))) return false
  const ends = [halfHour(day, 0), ...taken.map(({ end }) => end)]
  const starts = [...taken.map(({ start }) => start), addMinutes(halfHour(day, 15), 30)]
  return ends.some((end, index) => differenceInMinutes(starts[index] as Date, end) >= minFreeTime * 60)
}

const overlap = (one: Range, other: Range) => one.start < other.end && other.start < one.end

interface Range {
  readonly start: Date
  readonly end: Date
}

function readBooking(bank: Bank, body: MeetingBookingRequest) {
  const day = readTime(body.plannedDate)
  const [start, end] = [atTime(day, body.startTime), atTime(day, body.endTime)]
  const room = roomOf(body.meetingResourceId)
  if (body.title.trim() === '') throw refused('Chưa nhập nội dung cuộc họp')
  if (!(start < end)) throw refused('Giờ kết thúc phải sau giờ bắt đầu')
  const others = takenTimes(meetingsOn(bank, start), room).filter(({ id }) => id !== body.meetingId)
  if (others.some((meeting) => overlap(meeting, { start, end }))) {
    throw refused('Phòng họp đã có người đặt trong khoảng thời gian này')
  }
  return {
    ...{ title: body.title, room, start, end, size: body.sumParticipants },
    president: attendeeOf(body.presidentId),
    // The bank sorts participants by their ids.
    participants: [...new Set(body.memberIds)].sort((a, b) => a - b).map(attendeeOf),
    contact: limited(body.contact, 200),
  }
}

function replace(bank: Bank, meeting: PracticeMeeting, changes: Partial<PracticeMeeting>) {
  const meetings = meetingsOf(bank)
  meetings[meetings.indexOf(meeting)] = { ...meeting, ...changes }
}

/**
 * Only the person who has booked the meeting and those who keep the schedule may cancel it, until it is over, refused
 * or cancelled.
 */
const mayCancel = (person: Person, meeting: PracticeMeeting) =>
  (meeting.bookedBy === person || hasRole(person, 'QLLH')) &&
  meeting.status !== MeetingStatus.over &&
  !isGivenUp(meeting)

const mayEdit = (person: Person, meeting: PracticeMeeting) =>
  mayCancel(person, meeting) &&
  (hasRole(person, 'QLLH') ||
    (meeting.status !== MeetingStatus.approved && meeting.status !== MeetingStatus.confirmed))

const writtenFor = (person: Person) => (meeting: PracticeMeeting) => ({
  ...meetingRecord(meeting),
  isEditable: mayCancel(person, meeting),
})

/** A meeting in the form that the services for rooms and for schedules use. */
export const meetingRecord = (meeting: PracticeMeeting) => ({
  id: meeting.id,
  code: `LH${meeting.id}`,
  name: meeting.title,
  title: meeting.title,
  startTime: timeOf(meeting.start),
  endTime: timeOf(meeting.end),
  plannedDate: timeOf(startOfDay(meeting.start)),
  progressStatus: meeting.status,
  progressStatusMessage: meetingStatuses[meeting.status],
  meetingResourceId: meeting.room?.id ?? 0,
  meetingResource: meeting.room && roomRecord(meeting.room),
  otherRooms: meeting.otherRooms,
  president: userRecord(meeting.president),
  preparer: userRecord(meeting.bookedBy),
  participants: meeting.participants.map(contactRecord),
  sumParticipants: meeting.size,
  contact: meeting.contact,
  recurrence: meeting.recurrence,
  isVisitorPresent: meeting.hasVisitors,
  summary: meeting.summary,
  preMeetingTask: meeting.preparation,
  note: meeting.note,
})

const timeRecord = ({ start, end }: PracticeMeeting) => ({ startTime: timeOf(start), endTime: timeOf(end) })

export const roomRecord = ({ id: meetingResourceId, code, facts }: PracticeRoom) => ({
  meetingResourceId,
  code,
  ...(facts && {
    name: facts.name,
    location: facts.location,
    area: facts.area,
    floor: facts.floor,
    scale: facts.seats,
    description: `${facts.name}, rộng ${facts.area} m², tầng ${facts.floor}`,
    sysOrgId: facts.unit.id,
    sysOrgName: facts.unit.name,
    services: facts.services.map(featureRecord),
    equipment: facts.equipment.map(featureRecord),
  }),
})

const featureRecord = ({ id, name }: { id: number; name: string }) => ({
  sysCatId: id,
  code: `TB${id}`,
  name,
  value: `${id}`,
})
