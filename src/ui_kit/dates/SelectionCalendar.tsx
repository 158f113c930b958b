import { addMonths, clamp, isSameMonth, startOfDay, startOfMonth } from 'date-fns'
import { ChevronLeft, ChevronRight } from 'lucide-react'
import { type CSSProperties, type ReactNode, useState } from 'react'
import { DayPicker } from 'react-day-picker'
import { useControllerState } from '../../state/hooks'
import { IconButton } from '../buttons/IconButton'
import { language } from '../texts/LanguageController'
import { calendarParts } from './calendarParts'
import styles from './SelectionCalendar.module.css'
import { turnBySwipe } from './turnBySwipe'
import { YearGrid } from './YearGrid'

/** A calendar that stays on the page. People select one day, several days, or a range. */
export function SelectionCalendar({
  kind,
  chosen,
  earliest,
  latest,
  today,
  ...calendar
}: SelectionCalendarProps) {
  const { translate: t, isVi } = useControllerState(language)
  const [shown, setShown] = useState(() =>
    startOfMonth(clamp(calendar.startMonth ?? chosen[0] ?? today, { start: earliest, end: latest })),
  )
  const [isYearListOpen, setYearListOpen] = useState(calendar.beginsWithYears ?? false)

  const show = (month: Date) => {
    setShown(month)
    calendar.onMonthShown(month)
  }
  const turn = (months: 1 | -1) => {
    const month = startOfMonth(clamp(addMonths(shown, months), { start: earliest, end: latest }))
    if (!isSameMonth(month, shown)) show(month)
  }
  const choose = (days: readonly (Date | undefined)[]) =>
    calendar.onChosen(days.filter((day) => day !== undefined))

  const common = {
    ...calendarParts(isVi),
    month: shown,
    onMonthChange: show,
    disabled: [{ before: earliest }, { after: latest }],
    today,
    weekStartsOn: calendar.firstDayOfWeek as 0 | undefined,
    styles: calendar.looks,
    modifiersStyles: calendar.stateLooks,
    hideNavigation: true,
  }
  const { weekdays } = calendar
  if (weekdays) common.formatters = { formatWeekdayName: (day: Date) => weekdays[day.getDay()] ?? '' }
  return (
    <div
      className={styles.calendar}
      style={{ '--chosen-day': calendar.colour, '--chosen-range': calendar.rangeColour } as CSSProperties}
    >
      <header className={styles.header} data-centred={calendar.isTitleCentred || undefined}>
        <Turn icon={calendar.lastMonthIcon} label={t('previous_month')} onTurn={() => turn(-1)}>
          <IconButton icon={ChevronLeft} label={t('previous_month')} onClick={() => turn(-1)} />
        </Turn>
        <button
          type="button"
          style={calendar.titleLook}
          aria-expanded={isYearListOpen}
          onClick={() => setYearListOpen(!isYearListOpen)}
        >
          T{shown.getMonth() + 1}/{shown.getFullYear()} {calendar.titleIcon}
        </button>
        <Turn icon={calendar.nextMonthIcon} label={t('next_month')} onTurn={() => turn(1)}>
          <IconButton icon={ChevronRight} label={t('next_month')} onClick={() => turn(1)} />
        </Turn>
      </header>
      {isYearListOpen ? (
        <YearGrid
          firstYear={earliest.getFullYear()}
          lastYear={latest.getFullYear()}
          selectedYear={shown.getFullYear()}
          markedYear={today.getFullYear()}
          look={calendar.yearLook}
          selectedLook={calendar.selectedYearLook}
          onYearPicked={(year) => {
            setYearListOpen(false)
            show(startOfMonth(clamp(new Date(year, shown.getMonth()), { start: earliest, end: latest })))
          }}
        />
      ) : (
        <div className={styles.month} onPointerDown={(event) => turnBySwipe(event, turn)}>
          {kind === 'single' && (
            <DayPicker
              {...common}
              mode="single"
              // With `required`, a second tap doesn't unselect the day.
              required
              selected={chosen[0]}
              onSelect={(day) => choose([day])}
            />
          )}
          {kind === 'multi' && (
            <DayPicker
              {...common}
              mode="multiple"
              selected={[...chosen]}
              onSelect={(days = []) => choose(days)}
            />
          )}
          {kind === 'range' && (
            <DayPicker
              {...common}
              mode="range"
              selected={{ from: chosen[0], to: chosen[1] }}
              onSelect={(_, day) => choose(lengthened(chosen, day))}
            />
          )}
        </div>
      )}
    </div>
  )
}

/** The first tap begins a range, and the second one ends it. A second tap on an earlier day begins a new range. */
const lengthened = ([first, ...others]: readonly Date[], day: Date) =>
  first && others.length === 0 && startOfDay(first) <= day ? [first, day] : [day]

/** A button with the caller's icon. Without an icon, draws the usual button. */
const Turn = ({ icon, label, onTurn, children }: TurnProps) =>
  icon ? (
    <button type="button" aria-label={label} onClick={onTurn}>
      {icon}
    </button>
  ) : (
    children
  )

interface TurnProps {
  icon: ReactNode
  label: string
  onTurn(): void
  children: ReactNode
}

export interface SelectionCalendarProps {
  kind: 'single' | 'multi' | 'range'
  chosen: readonly Date[]
  earliest: Date
  latest: Date
  today: Date
  startMonth?: Date | undefined
  beginsWithYears?: boolean
  /** 0 for Sunday. */
  firstDayOfWeek?: number | undefined
  /** The names above the days. They begin with Sunday. */
  weekdays?: readonly string[] | undefined
  colour?: string | undefined
  rangeColour?: string | undefined
  /** Styles for the parts of the calendar, by the names of `react-day-picker`. */
  looks?: Readonly<Record<string, CSSProperties>>
  /** Styles for days in a certain state, such as today or disabled. */
  stateLooks?: Readonly<Record<string, CSSProperties>>
  yearLook?: CSSProperties | undefined
  selectedYearLook?: CSSProperties | undefined
  titleLook?: CSSProperties | undefined
  isTitleCentred?: boolean | undefined
  lastMonthIcon?: ReactNode
  nextMonthIcon?: ReactNode
  titleIcon?: ReactNode
  onChosen(days: readonly Date[]): void
  onMonthShown(month: Date): void
}
