import { child, flag, list, omitted, optional, record, text } from '../../models/record'
import { MeetingRoom } from './MeetingRoom'

/** A time for which a room is booked. */
export class BusyTime extends record('BusyTime', {
  startTime: optional(text()),
  endTime: optional(text()),
}) {}

/** A room, and its bookings on one day. */
export class RoomAvailability extends record('RoomAvailability', {
  basicMeetingResourceDTO: omitted(child(MeetingRoom)),
  /** Whether there is free time left. */
  status: optional(flag()),
  meetingTimes: omitted(optional(list(child(BusyTime)))),
}) {}
