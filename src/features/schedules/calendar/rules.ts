import { addDays, differenceInCalendarDays, set, subDays } from 'date-fns'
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

/** In the order in which the service names the leaders, the entries of each by their start. */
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

/** An entry whose days aren't known stands last. */
const startOf = ({ startDate, endDate }: VacationWorkEntry) =>
  startDate && endDate ? Number(startDate) : Number.MAX_VALUE

/** One without a date counts as written now. */
export function newestFirst(comments: readonly VacationWorkComment[]) {
  const now = new Date()
  return [...comments].sort((a, b) => Number(b.createDate ?? now) - Number(a.createDate ?? now))
}

/** What is known of a leader: "Đinh Quang Hùng - Giám đốc Khối - Khối Công nghệ thông tin". */
export const inOneLine = (...facts: readonly (string | null | undefined)[]) =>
  facts.filter(Boolean).join(' - ')

export const canKeepCalendar = () => SessionStore.current.user.hasAnyRole([UserRoles.QLL_VACATION_WORK])

/** What has begun stays as it is. */
export const canBeChanged = ({ startDate, endDate }: VacationWorkEntry) =>
  startDate !== null && endDate !== null && startDate > bankNow()

/** "08:00 13/03/2026" and "17:30 16/03/2026": whole days are shown by their working hours. */
export const shownTimes = (start: Date, end: Date) =>
  [timeText(start).replace(/^00/, '08'), timeText(end).replace(/^(00|23):\d\d/, '17:30')] as const

/** The leader, and in a second line when. */
export const nameOf = ({ userDTO, startDate, endDate }: VacationWorkEntry) =>
  `${userDTO?.fullName ?? ''}\n${startDate && endDate ? shownTimes(startDate, endDate).join(' - ') : ''}`

const timeText = (date: Date) => formatDate('HH:mm dd/MM/yyyy', date)

export function daysText(start: Date, end: Date) {
  const count = halfDayCount(start, end)
  return `${count} ${translate(count === 1 ? 'date' : 'day_unit')}`
}

/** In days: mornings and afternoons count as a half each, also at weekends. */
export function halfDayCount(start: Date, end: Date) {
  // Whole days at once: an entry without an end lasts to the year 9999.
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
