import { formatDate } from '../../models/dates'
import { readRanges, type TakenRange, timeOn } from '../../ui_kit/times/timeRanges'

/**
 * The half hours of a room's working day, from 08:00 to 12:00 and from 13:30 to 17:30. They are counted from midnight,
 * so 16 is 08:00.
 */
const slots = Array.from({ length: 16 }, (_, index) => (index < 8 ? 16 : 19) + index)

/** Returns for each half hour whether it begins within these ranges. A range from 08:15 to 09:00 takes only 08:30. */
export function halfHoursIn(day: Date, taken: readonly TakenRange[]) {
  const ranges = readRanges(taken)
  return slots.map((slot) => {
    const time = timeOn(day, slot)
    return ranges.some(([start, end]) => start <= time && time < end)
  })
}

/** The start of each half hour, such as "08:30". */
export const halfHourNames = slots.map((slot) => formatDate('HH:mm', timeOn(new Date(2000, 0), slot)))
