import { formatDate, tryParseDateTime } from '../../models/dates'
import type { Reader } from './readers'

/** Writes a date as scripts read it: "2024-05-05 00:00:00.000". */
export const dateText = (date: Date) =>
  `${formatDate('yyyy-MM-dd HH:mm:ss', date)}.${String(date.getMilliseconds()).padStart(3, '0')}`

/** Reads a day, with or without a time. */
export const dateTime: Reader<Date | undefined> = (values, key) => {
  const text = values?.[key]
  return (typeof text === 'string' && tryParseDateTime(text)) || undefined
}

/** Reads year, month and day with "-" between them. The 30th of February becomes the first of March. */
export const dayText: Reader<Date | undefined> = (values, key) => {
  const text = values?.[key]
  const [year, month, day] = typeof text === 'string' ? text.split('-') : []
  const isDay = [year, month, day].every((part) => part !== undefined && /^\s*\d+\s*$/.test(part))
  if (!isDay) return undefined
  const date = new Date(2000, Number(month) - 1, Number(day))
  date.setFullYear(Number(year), Number(month) - 1, Number(day))
  return date
}
