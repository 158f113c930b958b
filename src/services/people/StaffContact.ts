import { formatDate, tryParseDateTime } from '../../models/dates'
import {
  child,
  type Field,
  int,
  json,
  list,
  optional,
  RecordError,
  record,
  required,
  text,
} from '../../models/record'
import type { UserInfo } from '../../models/UserInfo'

/**
 * When the person was added to a list of recent picks. '' in other lists. The text has a 12-hour clock without "am" and
 * "pm", so never sort by it.
 */
const pickedAt: Field<Date | ''> = {
  initial: '',
  read(value, where) {
    if (value === '') return ''
    const date = typeof value === 'string' && tryParseDateTime(value)
    if (!date) throw new RecordError(where, 'a date', value)
    date.setHours(date.getHours() % 12)
    return date
  },
  write: (date) => date && formatDate(`yyyy-MM-dd ${hourOfHalfDay(date)}:mm:ss`, date),
}

const hourOfHalfDay = (date: Date) => String(date.getHours() % 12 || 12).padStart(2, '0')

/** A member of staff, with the values of the directory. */
export class StaffContact extends record('StaffContact', {
  /** Identifies the person. */
  staffId: int(),
  employeeId: optional(int()),
  fullName: text(),
  lastName: text(),
  fullNameUnsign: text(),
  lastNameUnsign: text(),
  mobile: text(),
  loginName: text(),
  email: text(),
  position: text(),
  positionUnsign: text(),
  groupId: int(),
  groupPath: text(),
  groupName: text(),
  groupNameUnsign: text(),
  emp_level: int(),
  /** 1 is male, everything else female. */
  sex: int(),
  /** Shown exactly as the service sends it. */
  birthDay: text(),
  workPhone: text(),
  timeSaveInLocal: pickedAt,
}) {
  static fromUserInfo(user: UserInfo) {
    return new StaffContact({
      staffId: user.employeeId,
      employeeId: user.employeeId,
      fullName: user.fullName,
      mobile: user.mobilePhone,
      loginName: user.username,
      email: user.email,
      position: user.positionName,
      sex: user.gender,
      birthDay: user.dateOfBirth,
    })
  }
}

export class StaffContactPage extends record('StaffContactPage', {
  /** The number of people on all pages. */
  total: required(int()),
  listEmp: list(child(StaffContact)),
}) {}

/** The search for staff. Without units it looks everywhere. */
export class SearchEmplParams extends record(
  'SearchEmplParams',
  { keyword: text(), orgPaths: optional(list(json<string>())) },
  { prints: ['keyword', 'orgPaths'] },
) {}
