import { addDays, differenceInCalendarDays, isSameDay, set, subDays } from 'date-fns'
import { bankNow, formatDate } from '../../../models/dates'
import { UserRoles } from '../../../models/enumerations'
import type {
  CalendarUser,
  VacationWorkComment,
  VacationWorkEntry,
} from '../../../services/schedules/VacationWork'
import { SessionStore } from '../../../state/Session'
import { translate } from '../../../ui_kit/texts/LanguageController'

/** The entries of one leader in one week. */
export interface VacationWorkGroup {
  readonly user: CalendarUser
  readonly entries: readonly VacationWorkEntry[]
}

/** Groups the entries by leader, in the order of the service. Each leader's entries are sorted by their start. */
export function groupEntriesByEmployee(entries: readonly VacationWorkEntry[]): readonly VacationWorkGroup[] {
  const groups = new Map<number, { user: CalendarUser; entries: VacationWorkEntry[] }>()
  for (const entry of entries) {
    const { userDTO: user } = entry
    if (!user || user.employeeId === null) continue
    const group = groups.get(user.employeeId) ?? { user, entries: [] }
    groups.set(user.employeeId, group)
    group.entries.push(entry)
  }
  for (const group of groups.values()) group.entries.sort((a, b) => startOf(a) - startOf(b))
  return [...groups.values()]
}

/** An entry without its days comes last. */
const startOf = ({ startDate, endDate }: VacationWorkEntry) =>
  startDate && endDate ? Number(startDate) : Number.MAX_VALUE

/** A comment without a date counts as written now. */
export function newestFirst(comments: readonly VacationWorkComment[]) {
  const now = new Date()
  return [...comments].sort((a, b) => Number(b.createDate ?? now) - Number(a.createDate ?? now))
}

/** Joins the known facts about a leader: "Đinh Quang Hùng - Giám đốc Khối - Khối Công nghệ thông tin". */
export const inOneLine = (...facts: readonly (string | null | undefined)[]) =>
  facts.filter(Boolean).join(' - ')

export const canKeepCalendar = () => SessionStore.current.user.hasAnyRole([UserRoles.QLL_VACATION_WORK])

/** People can only change an entry that hasn't begun. */
export const canBeChanged = ({ startDate, endDate }: VacationWorkEntry) =>
  startDate !== null && endDate !== null && startDate > bankNow()

/** Returns "08:00 13/03/2026" and "17:30 16/03/2026", for example. Whole days are shown by their working hours. */
export const shownTimes = (startDate: Date, endDate: Date) =>
  [
    timeText(startDate).replace(/^00/, '08'),
    isInEvening({ startDate, endDate })
      ? timeText(endDate)
      : timeText(endDate).replace(/^(00|23):\d\d/, '17:30'),
  ] as const

/**
 * Whether an entry begins after the working day and ends on the same day. Such an entry keeps its end, even at 23:59.
 */
export const isInEvening = ({ startDate, endDate }: Pick<VacationWorkEntry, 'startDate' | 'endDate'>) =>
  startDate !== null &&
  endDate !== null &&
  isSameDay(startDate, endDate) &&
  startDate > timeOn(startDate, 17, 30)

/** Names an entry in messages: the leader, and its times in a second line. */
export const nameOf = ({ userDTO, startDate, endDate }: VacationWorkEntry) =>
  `${userDTO?.fullName ?? ''}\n${startDate && endDate ? shownTimes(startDate, endDate).join(' - ') : ''}`

const timeText = (date: Date) => formatDate('HH:mm dd/MM/yyyy', date)

export function daysText(start: Date, end: Date) {
  const count = halfDayCount(start, end)
  return `${count} ${translate(count === 1 ? 'date' : 'day_unit')}`
}

/** Returns the number of days. A morning or an afternoon counts as half a day, also at weekends. */
export function halfDayCount(start: Date, end: Date) {
  // Add the days in between at once, because an entry without an end lasts until the year 9999.
  const between = Math.max(0, differenceInCalendarDays(end, start) - 1)
  const last = subDays(isMidnight(end) ? timeOn(end, 17, 30) : end, between)
  let count = between
  for (let time = isMidnight(start) ? timeOn(start, 8) : start; time <= last; ) {
    const isMorning = time.getHours() < 12
    if (isMorning || time <= timeOn(time, 17, 30)) count += 0.5
    time = isMorning ? timeOn(time, 13, 30) : timeOn(addDays(time, 1), 8)
  }
  return count
}

const isMidnight = (date: Date) => date.getHours() === 0 && date.getMinutes() === 0

const timeOn = (day: Date, hours: number, minutes = 0) =>
  set(day, { hours, minutes, seconds: 0, milliseconds: 0 })
