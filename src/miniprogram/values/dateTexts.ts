import { clamp, isValid } from 'date-fns'
import { formatDate, tryParseDateTime } from '../../models/dates'
import type { Reader } from './readers'

/** Writes a date as scripts read it: "2024-05-05 00:00:00.000". */
export const dateText = (date: Date) =>
  `${formatDate('yyyy-MM-dd HH:mm:ss', date)}.${String(date.getMilliseconds()).padStart(3, '0')}`

/** The first day that pickers show. */
export const firstDay = new Date(1900, 0, 1)
const lastDay = new Date(2100, 11, 31, 23, 59)

/**
 * Returns the nearest date that pickers show. Scripts write the year 9999 for "no end", and drawing so many years would
 * stop the application for seconds.
 */
export const nearestPickable = (date: Date) => clamp(date, { start: firstDay, end: lastDay })

/** Reads a day for a picker, with or without a time. */
export const dateTime: Reader<Date | undefined> = (values, key) => {
  const text = values?.[key]
  const date = typeof text === 'string' && tryParseDateTime(text)
  return date ? nearestPickable(date) : undefined
}

/** Reads year, month and day for a picker, with "-" between them. The 30th of February becomes the first of March. */
export const dayText: Reader<Date | undefined> = (values, key) => {
  const text = values?.[key]
  const [year, month, day] = typeof text === 'string' ? text.split('-') : []
  const isDay = [year, month, day].every((part) => part !== undefined && /^\s*\d+\s*$/.test(part))
  if (!isDay) return undefined
  const date = new Date(2000, Number(month) - 1, Number(day))
  date.setFullYear(Number(year), Number(month) - 1, Number(day))
  return isValid(date) ? nearestPickable(date) : undefined
}
