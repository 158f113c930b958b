import { set } from 'date-fns'
import { asShown, tryParseDateTime } from '../../models/dates'

/** Returns a time of day in half hours since midnight, from 0 to 47. Minutes from 29 on count as the half hour. */
export const slotOf = (date: Date) => date.getHours() * 2 + (date.getMinutes() >= 29 ? 1 : 0)

export const timeOn = (day: Date, slot: number) =>
  set(day, { hours: Math.floor(slot / 2), minutes: (slot % 2) * 30, seconds: 0, milliseconds: 0 })

/** Whether a range overlaps one of the taken ranges. Ranges that only touch don't overlap. */
export const clashes = ([start, end]: TimeRange, taken: readonly TakenRange[]) =>
  readRanges(taken).some(([takenStart, takenEnd]) => start < takenEnd && takenStart < end)

/** Ranges that can't be read are left out, so they don't clash with any time. */
export const readRanges = (ranges: readonly TakenRange[]): readonly TimeRange[] =>
  ranges.flatMap(({ startTime, endTime }) => {
    const [start, end] = [startTime, endTime].map((text) => tryParseDateTime(text ?? ''))
    return start && end ? [[asShown(start), asShown(end)] as const] : []
  })

export type TimeRange = readonly [start: Date, end: Date]

/** A range as the service writes it. */
export interface TakenRange {
  readonly startTime: string | null
  readonly endTime: string | null
}
