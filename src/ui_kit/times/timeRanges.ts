import { set } from 'date-fns'
import { tryParseDateTime } from '../../models/dates'

/** A time of day in half hours since midnight, 0 to 47. From minute 29 on a date counts as the half hour. */
export const slotOf = (date: Date) => date.getHours() * 2 + (date.getMinutes() >= 29 ? 1 : 0)

export const timeOn = (day: Date, slot: number) =>
  set(day, { hours: Math.floor(slot / 2), minutes: (slot % 2) * 30, seconds: 0, milliseconds: 0 })

/** Ranges that only touch don't clash. One that can't be read takes no time. */
export function clashes([start, end]: TimeRange, taken: readonly TakenRange[]) {
  return taken.some((range) => {
    const [takenStart, takenEnd] = [range.startTime, range.endTime].map((text) =>
      tryParseDateTime(text ?? ''),
    )
    return takenStart && takenEnd && start < takenEnd && takenStart < end
  })
}

export type TimeRange = readonly [start: Date, end: Date]

/** As the service tells it. */
export interface TakenRange {
  readonly startTime: string | null
  readonly endTime: string | null
}
