import { set, startOfDay } from 'date-fns'
import { formatDate } from '../src/models/dates'

/** "2024-03-05" */
export const dayOf = (date: Date) => formatDate('yyyy-MM-dd', date)

/** "2024-03-05T14:07:00" */
export const timeOf = (date: Date) => formatDate('yyyy-MM-ddTHH:mm:ss', date)

/** Reads a time from the application, which also writes nanoseconds. */
export const readTime = (text: string) => new Date(text.slice(0, 19))

/** `atTime(day, '08:30')` */
export function atTime(day: Date, time: string) {
  const [hours, minutes] = time.split(':').map(Number)
  return set(startOfDay(day), { hours, minutes })
}
