import { useTexts } from '../texts/LanguageController'
import { useShownDay } from './useShownDay'
import { WeekPager } from './WeekPager'

/** Days to choose from, week by week. */
export function WeekStripCalendar({ selectedDay, onDaySelected }: WeekStripCalendarProps) {
  const t = useTexts()
  const { day, turned, turnTo } = useShownDay(selectedDay)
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
    </WeekPager>
  )
}

interface WeekStripCalendarProps {
  selectedDay: Date
  onDaySelected(day: Date): void
}
