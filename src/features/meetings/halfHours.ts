import { formatDate } from '../../models/dates'
import { readRanges, type TakenRange, timeOn } from '../../ui_kit/times/timeRanges'

/** The working day of the rooms, 08:00 to 12:00 and 13:30 to 17:30, in half hours since midnight. */
const places = Array.from({ length: 16 }, (_, index) => (index < 8 ? 16 : 19) + index)

/** Which half hours begin within these ranges: one from 08:15 to 09:00 takes that of 08:30 alone. */
export function halfHoursIn(day: Date, taken: readonly TakenRange[]) {
  const ranges = readRanges(taken)
  return places.map((slot) => {
    const time = timeOn(day, slot)
    return ranges.some(([start, end]) => start <= time && time < end)
  })
}

/** "08:30" */
export const halfHourNames = places.map((slot) => formatDate('HH:mm', timeOn(new Date(2000, 0), slot)))
