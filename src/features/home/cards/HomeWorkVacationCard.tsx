import { addDays, isSameISOWeek, startOfISOWeek } from 'date-fns'
import { CircleAlert } from 'lucide-react'
import { Fragment, useState } from 'react'
import { bankNow } from '../../../models/dates'
import { VacationRepository } from '../../../services/schedules/VacationRepository'
import { figureOf } from '../../../shared/home/figureOf'
import { useHomeFigure } from '../../../shared/home/homeFigures'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { WeekCalendarStrip } from '../../../ui_kit/dates/WeekCalendarStrip'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { language, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './HomeWorkVacationCard.module.css'

/** How many trips and absences are planned for a week. */
export function HomeWorkVacationCard() {
  const t = useTexts()
  /** A day of the chosen week. Null for the present week. */
  const [chosenDay, setChosenDay] = useState<Date | null>(null)
  const vacations = useController(
    () => new Loaded((signal, monday: Date) => new VacationRepository().count(monday, signal)),
  )
  const day = chosenDay ?? bankNow()
  useHomeFigure(() => vacations.load(startOfISOWeek(day)))
  const counts = useControllerState(vacations)
  const showWeek = (monday: Date) => {
    setChosenDay(addDays(monday, 3))
    void vacations.load(startOfISOWeek(monday))
  }
  const news = [
    { count: counts.value?.create ?? 0, text: t('schedule_created') },
    { count: counts.value?.update ?? 0, text: t('schedule_updated') },
  ].filter(({ count }) => count > 0 && isSameISOWeek(day, bankNow()))

  return (
    <CardFrame
      title={
        <>
          {t('schedule_work_vacation')}
          {news.length > 0 && <CircleAlert className={styles.sign} size={18} aria-hidden />}
        </>
      }
    >
      <div className={styles.week}>
        <div>
          <WeekCalendarStrip selectedDay={day} isCompact onWeekChanged={showWeek} />
        </div>
        <CountTile
          look="blue"
          label={t('sum_schedule_work_vacation')}
          count={figureOf(counts, ({ total }) => total)}
          onOpen={() => navigation.goTo('/scheduleWorkVacation', day)}
        />
      </div>
      {news.length > 0 && (
        <p className={styles.news}>
          <CircleAlert className={styles.sign} size={18} aria-hidden />
          <span>
            {language.state.isVi && 'Có '}
            {news.map(({ count, text }, index) => (
              <Fragment key={text}>
                {index > 0 && ` ${t('and')} `}
                <strong>{count}</strong> {text}
              </Fragment>
            ))}
          </span>
        </p>
      )}
    </CardFrame>
  )
}
