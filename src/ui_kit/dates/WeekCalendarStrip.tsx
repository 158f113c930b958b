import { ChevronDown } from 'lucide-react'
import { type MouseEvent, useState } from 'react'
import { formatDate } from '../../models/dates'
import { useTexts } from '../texts/LanguageController'
import { Turned } from './Turned'
import { useShownDay } from './useShownDay'
import styles from './WeekCalendarStrip.module.css'
import { WeekPager } from './WeekPager'
import { pickWeek } from './WeekPickerDialog'
import { weekOf } from './weeks'

/**
 * Lets people choose a week by turning to it, or from a list of weeks. `isCompact` is for cards, and leaves out the
 * list.
 */
export function WeekCalendarStrip({ selectedDay, isCompact = false, onWeekChanged }: WeekCalendarStripProps) {
  const t = useTexts()
  const { day, turned, turnTo } = useShownDay(selectedDay)
  const [isPickerOpen, setPickerOpen] = useState(false)
  const week = weekOf(day)

  const turn = (next: Date) => {
    turnTo(next)
    const { start, end } = weekOf(next)
    onWeekChanged(start, end)
  }
  const openPicker = async (event: MouseEvent) => {
    const { bottom } = event.currentTarget.getBoundingClientRect()
    setPickerOpen(true)
    const picked = await pickWeek(day, bottom)
    setPickerOpen(false)
    if (picked) turn(picked)
  }

  const month = `${t('month')} ${formatDate('MM / yyyy', day)}`
  const range = (
    <Turned key={formatDate('yyyy-MM-dd', week.start)} from={turned}>
      <span className={styles.range}>
        ({formatDate('dd/MM', week.start)} - {formatDate('dd/MM', week.end)})
      </span>
    </Turned>
  )
  return (
    <WeekPager shownDay={day} turned={turned} selectedDay={selectedDay} onTurned={turn}>
      {isCompact ? (
        <>
          {month}
          {range}
        </>
      ) : (
        <button type="button" className={styles.title} aria-expanded={isPickerOpen} onClick={openPicker}>
          <span className={styles.month}>
            {month}
            <ChevronDown className={styles.arrow} size={16} aria-hidden />
          </span>
          {range}
        </button>
      )}
    </WeekPager>
  )
}

interface WeekCalendarStripProps {
  selectedDay: Date
  isCompact?: boolean
  /** Receives the Monday and the Sunday of the week. */
  onWeekChanged(start: Date, end: Date): void
}
