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
 * When somebody was put into a list of recent picks; '' outside of such lists. The text has a 12-hour clock
 * without "am" and "pm": never sort by it.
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

/** A member of staff as the directory hands them out. */
export class StaffContact extends record('StaffContact', {
  /** Tells people apart. */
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
  /** As the service writes it, for reading only. */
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
  /** Of all pages. */
  total: required(int()),
  listEmp: list(child(StaffContact)),
}) {}

/** What the staff search looks for; without units it looks everywhere. */
export class SearchEmplParams extends record(
  'SearchEmplParams',
  { keyword: text(), orgPaths: optional(list(json<string>())) },
  { prints: ['keyword', 'orgPaths'] },
) {}
