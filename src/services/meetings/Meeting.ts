import { child, flag, int, list, omitted, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { StaffContact } from '../people/StaffContact'
import { MeetingRoom } from './MeetingRoom'

/** A meeting, which has booked a room or takes place elsewhere. */
export class Meeting extends record('Meeting', {
  id: int(),
  /** Where it takes place when that is no room of the bank. */
  otherRooms: text(),
  /** Times are local and have no zone: "2024-03-05T14:30:00". */
  startTime: text(),
  code: optional(text()),
  name: optional(text()),
  plannedDate: optional(text()),
  endTime: text(),
  state: int(),
  contact: optional(text()),
  meetingResourceId: int(),
  title: optional(text()),
  isEditable: flag(),
  /** What may be done with the meeting, and its colours; the service names it in the message. */
  progressStatus: int(),
  progressStatusMessage: text(),
  summary: optional(text()),
  relativeDate: text(),
  meetingResource: child(MeetingRoom),
  sumParticipants: int(),
  isVisitorPresent: flag(),
  president: child(UserInfo),
  preparer: child(UserInfo),
  preMeetingTask: optional(text()),
  note: optional(text()),
  recurrence: int(),
  participants: omitted(optional(list(child(StaffContact)))),
}) {}
