import { addDays, endOfMonth, getDay, startOfDay, startOfMonth } from 'date-fns'

/** Returns the Monday and the Sunday of the week that contains `day`. Both have the time of `day`. */
export function weekOf(day: Date): Week {
  const start = addDays(day, -((getDay(day) + 6) % 7))
  return { start, end: addDays(start, 6) }
}

/** Returns all weeks with at least one day in the month of `day`. */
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
