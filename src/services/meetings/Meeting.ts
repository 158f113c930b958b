import { child, flag, int, list, omitted, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { StaffContact } from '../people/StaffContact'
import { MeetingRoom } from './MeetingRoom'

export class Meeting extends record('Meeting', {
  id: int(),
  /** The place, if it isn't a room of the bank. */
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
  /**
   * One of `MeetingStatus`. It decides the colours of the meeting, and what people can do with it.
   * `progressStatusMessage` is its name.
   */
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
