import { addDays, getISODay, startOfISOWeek } from 'date-fns'
import { MapPin } from 'lucide-react'
import { useRef } from 'react'
import { formatDate, formatTimeRange } from '../../../models/dates'
import type { Meeting } from '../../../services/meetings/Meeting'
import { useControllerState } from '../../../state/hooks'
import { WeekStripCalendar } from '../../../ui_kit/dates/WeekStripCalendar'
import { weekdayKeys } from '../../../ui_kit/dates/weekdays'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { PullToRefresh } from '../../../ui_kit/lists/PullToRefresh'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './LeaderWeek.module.css'
import type { LeaderWeekController } from './LeaderWeekController'
import { meetingsOnWeekday } from './rules'

/** A strip with the days of a week, and below it the leader's meetings on each day. */
export function LeaderWeek({ week }: { week: LeaderWeekController }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { leader, day } = useControllerState(week)
  usePageShown(() => week.weekRequested())
  const list = useRef<HTMLElement>(null)
  const choose = (chosen: Date) => {
    void week.dayChosen(chosen)
    list.current?.children[getISODay(chosen) - 1]?.scrollIntoView({ behavior: 'smooth' })
  }
  const days = (
    <LoadedView isPage loaded={week.meetings} failure={t(isTablet ? 'error_unknown' : 'error_data')}>
      {(meetings) => (
        // biome-ignore lint/a11y/noNoninteractiveTabindex: nothing else in it takes the focus to scroll by keyboard
        <section ref={list} aria-label={leader.fullName} tabIndex={0}>
          {weekdayKeys.map((weekday, index) => (
            <div key={weekday} className={styles.day}>
              <h2>
                {t(weekday)}, {formatDate('dd/MM/yyyy', addDays(startOfISOWeek(day), index))}
              </h2>
              <Meetings meetings={meetingsOnWeekday(meetings, index + 1)} />
            </div>
          ))}
        </section>
      )}
    </LoadedView>
  )
  return (
    <>
      <div className={styles.strip}>
        {/* People may have swiped the strip. For another leader, this key returns it to the week of the meetings. */}
        <WeekStripCalendar key={leader.employeeId} selectedDay={day} onDaySelected={choose} />
      </div>
      <div className={styles.days}>
        <PullToRefresh onRefresh={isTablet ? undefined : () => week.weekRequested()}>{days}</PullToRefresh>
      </div>
    </>
  )
}

function Meetings({ meetings }: { meetings: readonly Meeting[] }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  if (meetings.length === 0) return <p className={styles.meeting}>{t('schedule_empty')}</p>
  return meetings.map(({ id, startTime, endTime, title, meetingResource, otherRooms }) => (
    <article key={id} className={styles.meeting}>
      <h3>
        <span>{formatTimeRange(startTime, endTime) || (isTablet && ' - ')}</span> {title}
      </h3>
      <p>
        <MapPin size={16} aria-hidden />
        {meetingResource?.name ?? otherRooms}
      </p>
    </article>
  ))
}
