import { formatDate } from '../../models/dates'
import { useTexts } from '../texts/LanguageController'
import { ReadOut } from '../texts/ReadOut'
import { useShownDay } from './useShownDay'
import { WeekPager } from './WeekPager'
import { weekOf } from './weeks'

/** A calendar for choosing a day, which shows one week at a time. */
export function WeekStripCalendar({ selectedDay, onDaySelected }: WeekStripCalendarProps) {
  const t = useTexts()
  const { day, turned, turnTo } = useShownDay(selectedDay)
  const { start, end } = weekOf(day)
  return (
    <WeekPager
      shownDay={day}
      turned={turned}
      selectedDay={selectedDay}
      onTurned={turnTo}
      onDayTapped={(tapped) => {
        turnTo(tapped)
        onDaySelected(tapped)
      }}
    >
      {t('month')} {day.getMonth() + 1} / {day.getFullYear()}
      <ReadOut>{`${formatDate('dd/MM', start)} - ${formatDate('dd/MM', end)}`}</ReadOut>
    </WeekPager>
  )
}

interface WeekStripCalendarProps {
  selectedDay: Date
  onDaySelected(day: Date): void
}
