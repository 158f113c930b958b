import { addDays, addWeeks, isSameDay } from 'date-fns'
import type { ReactNode } from 'react'
import { bankNow, formatDate } from '../../models/dates'
import { useTexts } from '../texts/LanguageController'
import { TurnBar } from './TurnBar'
import { Turned } from './Turned'
import { turnBySwipe } from './turnBySwipe'
import styles from './WeekPager.module.css'
import { weekOf } from './weeks'

/** Shows the days of one week. Arrows or a swipe lead to other weeks. The children are the title. */
export function WeekPager({
  shownDay,
  turned,
  selectedDay,
  onTurned,
  onDayTapped,
  children,
}: WeekPagerProps) {
  const t = useTexts()
  const { start } = weekOf(shownDay)
  const turn = (weeks: 1 | -1) => onTurned(addWeeks(shownDay, weeks))
  return (
    <>
      <TurnBar by="week" onTurn={turn}>
        {children}
      </TurnBar>
      <div className={styles.week} onPointerDown={(event) => turnBySwipe(event, turn)}>
        <Turned key={formatDate('yyyy-MM-dd', start)} from={turned}>
          <ol className={styles.days}>
            {weekdays.map((weekday, index) => (
              <li key={weekday}>
                <span className={styles.weekday}>{t(weekday)}</span>
                <Day
                  day={addDays(start, index)}
                  weekday={t(weekday)}
                  selectedDay={selectedDay}
                  onTapped={onDayTapped}
                />
              </li>
            ))}
          </ol>
        </Turned>
      </div>
    </>
  )
}

function Day({ day, weekday, selectedDay, onTapped }: DayProps) {
  const isSelected = isSameDay(day, selectedDay)
  const look = {
    className: styles.day,
    'data-selected': isSelected || undefined,
    'aria-current': isSameDay(day, bankNow()) ? 'date' : undefined,
  } as const
  if (!onTapped) return <span {...look}>{day.getDate()}</span>
  return (
    <button
      type="button"
      {...look}
      aria-label={`${day.getDate()}, ${weekday} ${formatDate('dd/MM/yyyy', day)}`}
      aria-pressed={isSelected}
      onClick={() => onTapped(day)}
    >
      {day.getDate()}
    </button>
  )
}

interface DayProps {
  day: Date
  weekday: string
  selectedDay: Date
  onTapped?(day: Date): void
}

const weekdays = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const

interface WeekPagerProps {
  /** Any day of the week that is shown. */
  shownDay: Date
  turned?: 'back' | 'forward'
  selectedDay: Date
  /** Receives the same weekday in the week to which the person turned. */
  onTurned(day: Date): void
  /** Without `onDayTapped`, the days can't be tapped. */
  onDayTapped?(day: Date): void
  children: ReactNode
}
