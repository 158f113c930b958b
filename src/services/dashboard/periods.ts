import { bankNow } from '../../models/dates'

/** A half-year. `periodOf(1)` returns the present one, `periodOf(2)` the one before. */
export interface Period {
  readonly year: number
  readonly half: 1 | 2
  readonly start: Date
  readonly end: Date
}

export function periodOf(number: number, now = bankNow()): Period {
  const monthInside = new Date(now.getFullYear(), now.getMonth() + 6 - 6 * number)
  const year = monthInside.getFullYear()
  return monthInside.getMonth() < 6
    ? { year, half: 1, start: new Date(year, 0, 1), end: new Date(year, 5, 30, 23, 59, 59) }
    : { year, half: 2, start: new Date(year, 6, 1), end: new Date(year, 11, 31, 23, 59, 59) }
}
