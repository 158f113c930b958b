import { getDaysInMonth } from 'date-fns'
import { useState } from 'react'
import { useControllerState } from '../../state/hooks'
import { language } from '../texts/LanguageController'
import styles from './DateWheelPicker.module.css'
import { Wheel } from './Wheel'

/**
 * Wheels for a month and a year. The picked date keeps the day of `startDate`, or has the last day of a shorter month.
 */
export function DateWheelPicker({ startDate, firstYear, lastYear, onPicked }: DateWheelPickerProps) {
  const { translate: t, code } = useControllerState(language)
  const [picked, setPicked] = useState(() => ({
    month: startDate.getMonth(),
    year: Math.min(Math.max(startDate.getFullYear(), firstYear), lastYear),
  }))

  const turnTo = (month: number, year: number) => {
    setPicked({ month, year })
    const lastDay = getDaysInMonth(new Date(year, month))
    onPicked(new Date(year, month, Math.min(startDate.getDate(), lastDay)))
  }

  const monthName = new Intl.DateTimeFormat(code, { month: 'long' })
  const months = Array.from({ length: 12 }, (_, month) => ({
    value: month,
    label: monthName.format(new Date(2024, month)),
  }))
  const years = Array.from({ length: lastYear - firstYear + 1 }, (_, index) => ({
    value: firstYear + index,
    label: String(firstYear + index),
  }))
  return (
    <div className={styles.wheels}>
      <Wheel
        label={t('month')}
        options={months}
        value={picked.month}
        isEndless
        onTurned={(month) => turnTo(month, picked.year)}
      />
      <Wheel
        label={t('year')}
        options={years}
        value={picked.year}
        onTurned={(year) => turnTo(picked.month, year)}
      />
    </div>
  )
}

interface DateWheelPickerProps {
  startDate: Date
  firstYear: number
  lastYear: number
  /** Called after every turn of a wheel. */
  onPicked(date: Date): void
}
