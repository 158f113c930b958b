import { dateTime } from '../../models/dateField'
import { child, flag, int, optional, record, text } from '../../models/record'

/** A person in the calendar: a leader, or the author of an entry or a comment. */
export class CalendarUser extends record('CalendarUser', {
  employeeId: optional(int()),
  organizationName: optional(text()),
  username: optional(text()),
  positionName: optional(text()),
  fullName: optional(text()),
}) {}

/** An entry of the calendar: a leader works elsewhere, or is on leave. */
export class VacationWorkEntry extends record('VacationWorkEntry', {
  calendarVacationWorkId: optional(int()),
  employeeId: optional(int()),
  employeeFullName: optional(text()),
  content: optional(text()),
  /** Whole days run from 00:00 to 23:59. */
  startDate: dateTime(),
  endDate: dateTime(),
  location: optional(text()),
  /** The leader. */
  userDTO: child(CalendarUser),
  creator: child(CalendarUser),
  /** Whether the entry has been changed, and whether it is new. */
  isUpdate: optional(flag()),
  isCreate: optional(flag()),
}) {}

/** An instruction for one week of the calendar. */
export class VacationWorkComment extends record('VacationWorkComment', {
  commentContent: optional(text()),
  userDTO: child(CalendarUser),
  createDate: dateTime(),
}) {}

export interface VacationWorkRequest {
  readonly startDate: string
  readonly endDate: string
  readonly content: string
  /** The leader's `staffId`. */
  readonly employeeId: number
  readonly location: string
  /** Null for a new entry. */
  readonly calendarVacationWorkId: number | null
  /** "08:00" */
  readonly startTime: string
  readonly endTime: string
}
