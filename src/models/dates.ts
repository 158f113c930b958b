/**
 * The services send dates as texts like "2024-03-05T14:07:00". A date without a zone is shown as it is written. A date
 * with a zone is shown in UTC, whatever the zone of the device is.
 */

import { startOfDay, transpose } from 'date-fns'

/** Writes a date: `formatDate('HH:mm dd/MM/yyyy', date)`. Other letters in the pattern stay as they are, even a "T". */
export const formatDate = (pattern: string, date: Date) =>
  pattern.replace(patternParts, (part) =>
    String(partsOf[part as PatternPart](date)).padStart(part.length, '0'),
  )

/** Returns the text to show for a date of a service. "" if there is no date or it can't be read. */
export function formatDateText(pattern: string, text: string | null | undefined) {
  const date = tryParseDateTime(text ?? '')
  return date ? formatDate(pattern, date) : ''
}

/** Returns the date for a list of texts to sign: only the time if it is today, otherwise the day. */
export function formatListDate(text: string) {
  const isToday = formatDateText('yyyy-MM-dd', text) === formatDate('yyyy-MM-dd', bankNow())
  return isToday ? formatDateText('HH:mm', text) : formatShortDate(text)
}

/** Returns the day as lists show it. The year is only added if it isn't the present one. */
export function formatShortDate(text: string) {
  const isThisYear = tryParseDateTime(text)?.getFullYear() === bankNow().getFullYear()
  return formatDateText(isThisYear ? 'dd/MM' : 'dd/MM/yyyy', text)
}

/** Returns "08:30 - 10:00". "" if one of the times can't be read. */
export function formatTimeRange(start: string, end: string) {
  const [from, to] = [start, end].map((text) => formatDateText('HH:mm', text))
  return from && to && `${from} - ${to}`
}

/** Writes the start of the day, 00:00:00. With `isEnd` it writes 23:59:00, the end of a range of days. */
export const formatDayBound = (date: Date, { isEnd = false } = {}) =>
  formatDate(`yyyy-MM-ddT${isEnd ? '23:59:00' : '00:00:00'}.000000000`, date)

/**
 * Returns an ordinary date with the day and hour that people see. Use it to compare a date that has a zone with the
 * present time, or with a day that people choose.
 */
export const asShown = (date: Date) => transpose(date, new Date(0))

/** Returns 00:00 of the day that people see for this date. */
export const dayOf = (date: Date) => startOfDay(asShown(date))

/**
 * Returns the present time in Vietnam, where the bank's dates without a zone belong. Use it for "today", because a
 * device abroad may already have another day.
 */
export const bankNow = () => asShown(new UtcDate(Date.now() + 7 * 60 * 60 * 1000))

/** Returns the time this many days ago, each with 24 hours. `daysAgo(-1)` is tomorrow. */
export const daysAgo = (days: number) => new Date(Date.now() - days * 24 * 60 * 60 * 1000)

/** Today in Vietnam, and the day 89 days ago, as texts. */
export const latestDays = () => ({
  fromDate: formatDate('yyyy-MM-dd', daysAgo(89)),
  toDate: formatDate('yyyy-MM-dd', bankNow()),
})

/**
 * Reads "2024-03-05", "20240305T1407", "2024-03-05 14:07:00.123+07:00" and the like. Returns null for any other text.
 */
export function tryParseDateTime(text: string): Date | null {
  const found = dateTime.exec(text)?.groups
  if (!found) return null
  const { year, month, day, hour, minute, second, fraction = '', zone, sign, zoneHours, zoneMinutes } = found
  const date = dateOf(zone ? new UtcDate(0) : new Date(0), [year, month, day, hour, minute, second])
  if (!date) return null
  const offset = (Number(zoneHours ?? 0) * 60 + Number(zoneMinutes ?? 0)) * (sign === '-' ? -1 : 1)
  date.setMinutes(date.getMinutes() - offset, date.getSeconds(), Number(fraction.slice(0, 3).padEnd(3, '0')))
  return date
}

/** Returns null if there is no text, and the present time if the text can't be read. */
export const parseDateTimeOrNow = (text: string | null | undefined) =>
  typeof text === 'string' ? (tryParseDateTime(text) ?? new Date()) : null

/** Reads a date with this pattern. Null if there is no text, the present time if the text can't be read. */
export function parseDateText(text: string | null | undefined, pattern = 'dd/MM/yyyy') {
  if (typeof text !== 'string') return null
  const found = new RegExp(
    `^${pattern.replace(patternParts, (part) => `(?<${part}>\\d{1,${part.length}})`)}$`,
  ).exec(text)
  const { yyyy, MM, dd, HH, mm, ss } = found?.groups ?? {}
  return (found && dateOf(new Date(0), [yyyy, MM, dd, HH, mm, ss])) ?? new Date()
}

/** A date that returns and sets its day and hour in UTC, also after calculations with date-fns. */
class UtcDate extends Date {}

for (const part of ['FullYear', 'Month', 'Date', 'Hours', 'Minutes', 'Seconds', 'Milliseconds'] as const) {
  Object.assign(UtcDate.prototype, {
    [`get${part}`]: Date.prototype[`getUTC${part}`],
    [`set${part}`]: Date.prototype[`setUTC${part}`],
  })
}
UtcDate.prototype.getDay = Date.prototype.getUTCDay
UtcDate.prototype.getTimezoneOffset = () => 0

const partsOf = {
  yyyy: (date: Date) => date.getFullYear(),
  MM: (date: Date) => date.getMonth() + 1,
  dd: (date: Date) => date.getDate(),
  HH: (date: Date) => date.getHours(),
  mm: (date: Date) => date.getMinutes(),
  ss: (date: Date) => date.getSeconds(),
}
type PatternPart = keyof typeof partsOf
const patternParts = new RegExp(Object.keys(partsOf).join('|'), 'g')

/** "2024-03-05" */
const dayPattern = /(?<year>[+-]?\d{4,6})-?(?<month>\d\d)-?(?<day>\d\d)/
/** "14:07:00.123" */
const timePattern = /(?<hour>\d\d)(?::?(?<minute>\d\d)(?::?(?<second>\d\d)(?:[.,](?<fraction>\d+))?)?)?/
/** "+07:00" or "Z" */
const zonePattern = /(?<zone> ?(?:[Zz]|(?<sign>[+-])(?<zoneHours>\d\d)(?::?(?<zoneMinutes>\d\d))?))/
const dateTime = new RegExp(`^${dayPattern.source}(?:[T ]${timePattern.source}${zonePattern.source}?)?$`)

/** Sets the day and time of `empty`. Returns null if there is no such day or time. */
function dateOf(empty: Date, parts: readonly (string | undefined)[]) {
  const [year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0] = parts.map(numberOf)
  if (hour > 23 || minute > 59 || second > 59) return null
  empty.setFullYear(year, month - 1, day)
  const exists = empty.getMonth() === month - 1 && empty.getDate() === day
  empty.setHours(hour, minute, second, 0)
  return exists ? empty : null
}

const numberOf = (digits: string | undefined) => (digits === undefined ? undefined : Number(digits))
