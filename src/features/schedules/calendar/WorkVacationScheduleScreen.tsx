import { addDays } from 'date-fns'
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { useController, useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { FloatingButton } from '../../../ui_kit/buttons/FloatingButton'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { WeekCalendarStrip } from '../../../ui_kit/dates/WeekCalendarStrip'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { PullToRefresh } from '../../../ui_kit/lists/PullToRefresh'
import { useLayout } from '../../../ui_kit/look/useLayout'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { openApprovalDirection } from './ApprovalDirectionDialog'
import { DirectionSummary } from './DirectionSummary'
import { canKeepCalendar } from './rules'
import { ScheduleHeader } from './ScheduleHeader'
import { type VacationWeek, VacationWeekController } from './VacationWeekController'
import { WeekEntryList, WeekEntryListHead } from './WeekEntryList'
import { WeekEntryTable, WeekEntryTableHead } from './WeekEntryTable'
import { openWorkVacationForm } from './WorkVacationForm'
import styles from './WorkVacationScheduleScreen.module.css'

/** Where the leaders work and when they are on leave, week by week. */
export function WorkVacationScheduleScreen({ args: day }: ScreenProps<'/scheduleWorkVacation'>) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const calendar = useController(
    () => new VacationWeekController(day),
    (calendar) => calendar.weekRequested(),
  )
  usePageShown(() => calendar.weekRequested())
  const { day: shownDay } = useControllerState(calendar)
  const { value: week } = useControllerState(calendar.week)
  /** Directions that couldn't be sent because somebody had changed the week. The keys are the Mondays of the weeks. */
  const [unsent, setUnsent] = useState<Readonly<Record<number, string>>>({})
  useUnsaved(Object.values(unsent).some(Boolean))
  const direct = async (week: VacationWeek) => {
    const monday = Number(calendar.monday)
    const words = await openApprovalDirection(calendar, week, unsent[monday] ?? '')
    setUnsent({ ...unsent, [monday]: words ?? '' })
  }
  const [Head, Entries] = isTablet ? [WeekEntryTableHead, WeekEntryTable] : [WeekEntryListHead, WeekEntryList]
  return (
    <main className={styles.page}>
      <ScheduleHeader calendar={calendar} />
      <div className={styles.content}>
        <PullToRefresh onRefresh={() => calendar.weekRequested()}>
          <div className={styles.strip}>
            <WeekCalendarStrip
              selectedDay={shownDay}
              onWeekChanged={(monday) => void calendar.weekRequested(addDays(monday, 3))}
            />
          </div>
          {week?.comments[0] && <DirectionSummary comments={week.comments} />}
          <Head />
          <LoadedView isPage loaded={calendar.week} failure={serviceWordsOr('connect-server')}>
            {({ groups }) =>
              groups.length > 0 ? (
                <Entries groups={groups} calendar={calendar} />
              ) : (
                <EmptyDataView message={t('empty_data')} />
              )
            }
          </LoadedView>
        </PullToRefresh>
        {canKeepCalendar() && (
          <FloatingButton label={t('new_schedule')} onClick={() => openWorkVacationForm(calendar)}>
            <Plus size={24} aria-hidden />
          </FloatingButton>
        )}
      </div>
      {SessionStore.current.canViewVacationWork && (
        <DialogFooter>
          <PrimaryButton disabled={!week} onClick={() => week && direct(week)}>
            {t('approval_and_leading')}
          </PrimaryButton>
        </DialogFooter>
      )}
    </main>
  )
}
