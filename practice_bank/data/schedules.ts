import { addDays, startOfDay, subDays } from 'date-fns'
import { chance } from './random'

/** Somebody is away on business or on leave. */
interface ScheduleEntry {
  readonly id: number
  /** Whole days, both included. */
  readonly firstDay: Date
  readonly lastDay: Date
  readonly createdAt: Date
  readonly updatedAt: Date | null
}

/** From two months ago to two months ahead; a few are new or changed today. */
export function inventSchedule(now: Date): ScheduleEntry[] {
  return Array.from({ length: 240 }, (_, index) => {
    const { below } = chance('schedule entry', index)
    const firstDay = addDays(startOfDay(now), Math.floor(index / 2) - 60)
    return {
      id: 16_000 + index,
      firstDay,
      lastDay: addDays(firstDay, below(4)),
      createdAt: subDays(now, index % 9),
      updatedAt: index % 4 === 0 ? subDays(now, index % 7) : null,
    }
  })
}
