import { addDays, endOfMonth, getDay, startOfDay, startOfMonth } from 'date-fns'

/** Returns Monday and Sunday, both at the hour of `day`. */
export function weekOf(day: Date): Week {
  const start = addDays(day, -((getDay(day) + 6) % 7))
  return { start, end: addDays(start, 6) }
}

/** All weeks that have a day in the month of `day`. */
export function weeksOfMonth(day: Date): Week[] {
  const weeks: Week[] = []
  let week = weekOf(startOfMonth(day))
  while (week.start <= startOfDay(endOfMonth(day))) {
    weeks.push(week)
    week = weekOf(addDays(week.start, 7))
  }
  return weeks
}

export interface Week {
  readonly start: Date
  readonly end: Date
}
