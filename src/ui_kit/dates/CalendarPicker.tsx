import { addMonths, clamp, isSameMonth, startOfMonth } from 'date-fns'
import { ChevronDown, ChevronLeft, ChevronRight } from 'lucide-react'
import { useRef, useState } from 'react'
import { DayPicker } from 'react-day-picker'
import { dayOf } from '../../models/dates'
import { vibrate } from '../../platform/vibrate'
import { useControllerState } from '../../state/hooks'
import { IconButton } from '../buttons/IconButton'
import { useBackStep } from '../navigator/useBackStep'
import { language } from '../texts/LanguageController'
import { ReadOut } from '../texts/ReadOut'
import styles from './CalendarPicker.module.css'
import { calendarParts } from './calendarParts'
import { turnBySwipe } from './turnBySwipe'
import { YearGrid } from './YearGrid'

/** A calendar for choosing a day. A tap on the title opens a list of years. */
export function CalendarPicker({ markedDate, onDayPicked, ...given }: CalendarPickerProps) {
  const { translate: t, isVi } = useControllerState(language)
  const earliest = dayOf(given.earliestDate ?? new Date(1980, 0, 1))
  const latest = dayOf(given.latestDate ?? new Date(2050, 11, 31))
  const within = (day: Date) => clamp(day, { start: earliest, end: latest })

  const [pickedDay, setPickedDay] = useState(() => within(dayOf(given.startDate)))
  const [shownMonth, setShownMonth] = useState(() => startOfMonth(pickedDay))
  const [isYearListOpen, setYearListOpen] = useState(false)
  useBackStep(isYearListOpen, () => setYearListOpen(false))
  const title = useRef<HTMLButtonElement>(null)

  const turn = (months: 1 | -1) => setShownMonth(startOfMonth(within(addMonths(shownMonth, months))))
  const toggleYearList = () => {
    vibrate()
    setYearListOpen(!isYearListOpen)
  }
  const pickDay = (day: Date) => {
    vibrate()
    setPickedDay(day)
    onDayPicked(day)
  }
  const pickYear = (year: number) => {
    toggleYearList()
    setShownMonth(startOfMonth(within(new Date(year, shownMonth.getMonth(), 1))))
    title.current?.focus()
  }

  return (
    <div className={styles.calendar}>
      <header className={styles.header}>
        <button
          ref={title}
          type="button"
          className={styles.title}
          aria-expanded={isYearListOpen}
          onClick={toggleYearList}
        >
          T{shownMonth.getMonth() + 1}/{shownMonth.getFullYear()}
          <ReadOut>{t('choose_year')}</ReadOut>
          <ChevronDown className={styles.arrow} size={18} aria-hidden />
        </button>
        {!isYearListOpen && (
          <>
            <IconButton
              icon={ChevronLeft}
              label={t('previous_month')}
              disabled={isSameMonth(shownMonth, earliest)}
              onClick={() => turn(-1)}
            />
            <IconButton
              icon={ChevronRight}
              label={t('next_month')}
              disabled={isSameMonth(shownMonth, latest)}
              onClick={() => turn(1)}
            />
          </>
        )}
      </header>
      {isYearListOpen ? (
        <YearGrid
          firstYear={earliest.getFullYear()}
          lastYear={latest.getFullYear()}
          selectedYear={pickedDay.getFullYear()}
          markedYear={(markedDate ?? given.startDate).getFullYear()}
          onYearPicked={pickYear}
        />
      ) : (
        <div className={styles.month} onPointerDown={(event) => turnBySwipe(event, turn)}>
          <DayPicker
            mode="single"
            required
            selected={pickedDay}
            onSelect={pickDay}
            month={shownMonth}
            onMonthChange={setShownMonth}
            startMonth={earliest}
            endMonth={latest}
            disabled={[{ before: earliest }, { after: latest }]}
            today={dayOf(markedDate ?? given.startDate)}
            {...calendarParts(isVi)}
            hideNavigation
          />
        </div>
      )}
    </div>
  )
}

export interface CalendarPickerProps {
  /** The day that is selected at first. */
  startDate: Date
  /** 1980 by default. */
  earliestDate?: Date
  /** The end of 2050 by default. */
  latestDate?: Date
  /** The day with a ring around it. The start date by default. */
  markedDate?: Date
  onDayPicked(day: Date): void
}
