import { addDays } from 'date-fns'
import { CircleAlert } from 'lucide-react'
import { Fragment } from 'react'
import { figureOf } from '../../../shared/home/figureOf'
import { useControllerState } from '../../../state/hooks'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { WeekCalendarStrip } from '../../../ui_kit/dates/WeekCalendarStrip'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { language, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './HomeWorkVacationCard.module.css'
import type { HomeCardProps } from './homeCards'

/** Who is away on business or on leave, week by week. */
export function HomeWorkVacationCard({ dashboard }: HomeCardProps) {
  const t = useTexts()
  const { weekDate } = useControllerState(dashboard)
  const vacations = useControllerState(dashboard.vacations)
  const day = weekDate ?? new Date()
  const news = [
    { count: vacations.value?.created ?? 0, text: t('schedule_created') },
    { count: vacations.value?.updated ?? 0, text: t('schedule_updated') },
  ].filter(({ count }) => count > 0)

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
          <WeekCalendarStrip
            selectedDay={day}
            isCompact
            onWeekChanged={(monday) => dashboard.weekSelected(addDays(monday, 3))}
          />
        </div>
        <CountTile
          look="blue"
          label={t('sum_schedule_work_vacation')}
          count={figureOf(vacations, ({ total }) => total)}
          onOpen={
            navigation.has('/scheduleWorkVacation')
              ? () => navigation.goTo('/scheduleWorkVacation', day)
              : undefined
          }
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
