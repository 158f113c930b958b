import { clamp, getDaysInMonth } from 'date-fns'
import { useState } from 'react'
import type { TextKey } from '../texts/keys'
import { useTexts } from '../texts/LanguageController'
import styles from './DateWheelPicker.module.css'
import { Wheel } from './Wheel'

/** Wheels for a day, a time or both. If people turn beyond the bounds, the wheels turn back to them. */
export function DateTimeWheels({
  mode,
  order = 'dmy',
  startDate,
  earliest,
  latest,
  onPicked,
}: DateTimeWheelsProps) {
  const t = useTexts()
  const within = (date: Date) => onWheels(date, { earliest, latest })
  const [date, setDate] = useState(() => within(startDate))
  const firstYear = (earliest ?? firstDay).getFullYear()
  const lastYear = (latest ?? lastDay).getFullYear()

  const turn = (part: Part, value: number) => {
    const turned = within(parts[part].set(date, value))
    setDate(turned)
    onPicked(turned)
  }

  return (
    <div className={styles.wheels}>
      {wheelsOf(mode, order).map((part) => {
        const { label, get, first, last } = parts[part]
        const [from, to] = part === 'year' ? [firstYear, lastYear] : [first, last(date)]
        return (
          <Wheel
            key={part}
            label={t(label)}
            options={Array.from({ length: to - from + 1 }, (_, index) => ({
              value: from + index,
              label: String(from + index + Number(part === 'month')).padStart(2, '0'),
            }))}
            value={get(date)}
            onTurned={(value) => turn(part, value)}
          />
        )
      })}
    </div>
  )
}

/** Returns the nearest date that the wheels can show. */
export const onWheels = (date: Date, { earliest = firstDay, latest = lastDay }: WheelBounds) =>
  clamp(date, { start: earliest, end: latest })

interface WheelBounds {
  earliest?: Date | undefined
  latest?: Date | undefined
}

interface DateTimeWheelsProps extends WheelBounds {
  mode: WheelMode
  order?: DateOrder
  startDate: Date
  /** Called after every turn of a wheel. */
  onPicked(date: Date): void
}

export type WheelMode = 'time' | 'date' | 'dateAndTime' | 'monthYear'
export type DateOrder = 'dmy' | 'mdy' | 'ymd' | 'ydm'

const firstDay = new Date(1900, 0, 1)
const lastDay = new Date(2100, 11, 31, 23, 59, 59, 999)

type Part = 'day' | 'month' | 'year' | 'hour' | 'minute'

const parts: Readonly<Record<Part, WheelPart>> = {
  day: {
    label: 'date',
    first: 1,
    last: getDaysInMonth,
    get: (date) => date.getDate(),
    // While this wheel was turning, another wheel may have changed to a shorter month.
    set: (date, value) => changed(date, (next) => next.setDate(Math.min(value, getDaysInMonth(date)))),
  },
  month: {
    label: 'month',
    first: 0,
    last: () => 11,
    get: (date) => date.getMonth(),
    set: (date, value) => changed(date, (next) => inMonth(next, next.getFullYear(), value)),
  },
  year: {
    label: 'year',
    first: 0,
    last: () => 0,
    get: (date) => date.getFullYear(),
    set: (date, value) => changed(date, (next) => inMonth(next, value, next.getMonth())),
  },
  hour: {
    label: 'hour',
    first: 0,
    last: () => 23,
    get: (date) => date.getHours(),
    set: (date, value) => changed(date, (next) => next.setHours(value)),
  },
  minute: {
    label: 'minute',
    first: 0,
    last: () => 59,
    get: (date) => date.getMinutes(),
    set: (date, value) => changed(date, (next) => next.setMinutes(value)),
  },
}

interface WheelPart {
  readonly label: TextKey
  readonly first: number
  last(date: Date): number
  get(date: Date): number
  set(date: Date, value: number): Date
}

function changed(date: Date, change: (next: Date) => unknown) {
  const next = new Date(date)
  change(next)
  return next
}

/** In a shorter month, the 31st becomes the last day. */
const inMonth = (date: Date, year: number, month: number) =>
  date.setFullYear(year, month, Math.min(date.getDate(), getDaysInMonth(new Date(year, month))))

const byLetter: Readonly<Record<string, Part>> = { d: 'day', m: 'month', y: 'year' }

function wheelsOf(mode: WheelMode, order: DateOrder): readonly Part[] {
  const date = [...order].map((letter) => byLetter[letter] as Part)
  if (mode === 'time') return ['hour', 'minute']
  if (mode === 'dateAndTime') return [...date, 'hour', 'minute']
  return mode === 'monthYear' ? date.filter((part) => part !== 'day') : date
}
