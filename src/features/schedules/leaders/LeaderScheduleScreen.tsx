import { useEffect } from 'react'
import { useController, useControllerState } from '../../../state/hooks'
import { DotsLoadingIndicator } from '../../../ui_kit/busy/DotsLoadingIndicator'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { PullToRefresh } from '../../../ui_kit/lists/PullToRefresh'
import { useFailedLoad } from '../../../ui_kit/lists/useFailedLoad'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { ListWithDetail } from '../../../ui_kit/panes/ListWithDetail'
import { NothingChosen } from '../../../ui_kit/panes/NothingChosen'
import { ListHeader } from '../../../ui_kit/search/ListHeader'
import { ChoiceStrip } from '../../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { LeaderPane } from './LeaderPane'
import { LeaderRows } from './LeaderRows'
import { chosenLeader, type LeaderKind, LeaderScheduleController } from './LeaderScheduleController'
import styles from './LeaderScheduleScreen.module.css'
import { LeaderWeekScreen } from './LeaderWeekScreen'

/** The lists of leaders. A leader's week opens as a page on phones, and beside the list on tablets. */
export function LeaderScheduleScreen({ args: asked }: ScreenProps<'/leaderSchedule'>) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const schedule = useController(
    () => new LeaderScheduleController(asked),
    (schedule) => asked && schedule.lists[asked].show(),
  )
  const { kind, keyword } = useControllerState(schedule)
  // Until `access` has loaded, this follows from `asked`: only people with access can open the page for "leaderBank".
  const hasBankAccess = useControllerState(schedule.access).value ?? asked === 'leaderBank'
  const hasTabs = isTablet || !asked
  useEffect(() => {
    if (hasTabs) void schedule.accessRequested()
  }, [hasTabs, schedule])
  usePageShown(() => {
    if (hasTabs) void schedule.accessRequested()
    if (isTablet && kind) void schedule.lists[kind].load()
  })
  useFailedLoad(schedule.access, false)

  const search = (text: string) => schedule.keywordTyped(text)
  return (
    <ListWithDetail
      label={t('leader_schedule')}
      detail={kind ? <ChosenLeader schedule={schedule} kind={kind} /> : <NothingChosen status="loading" />}
    >
      <ListHeader
        title={t('leader_schedule')}
        hint={t('hint_search_leader_schedule')}
        value={keyword}
        onChange={search}
        onSearch={search}
      />
      {hasTabs && kind && (
        <ChoiceStrip
          look="tabs"
          label={t('leader_schedule')}
          choices={tabs.map(({ label }, id) => ({ id, label: t(label) })).slice(hasBankAccess ? 0 : 1)}
          chosenId={tabs.findIndex((tab) => tab.kind === kind)}
          onChoose={(id) => schedule.kindChosen(tabs[id]?.kind ?? 'leaderOrg')}
        />
      )}
      {kind ? <Leaders key={kind} schedule={schedule} kind={kind} /> : <DotsLoadingIndicator />}
    </ListWithDetail>
  )
}

/** People without access to the bank's leaders only see the second tab. */
const tabs = [
  { kind: 'leaderBank', label: 'leader_bank' },
  { kind: 'leaderOrg', label: 'leader_org' },
] as const

interface ListProps {
  schedule: LeaderScheduleController
  kind: LeaderKind
}

function Leaders({ schedule, kind }: ListProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { keyword, leaderId } = useControllerState(schedule)
  const rows = (
    <LoadedView isPage loaded={schedule.lists[kind]} failure={t('error_unknown')}>
      {(leaders) => (
        <LeaderRows
          leaders={leaders}
          keyword={keyword}
          chosenId={isTablet ? chosenLeader(leaders, leaderId)?.employeeId : undefined}
          onPick={(leader) =>
            isTablet
              ? schedule.leaderChosen(leader)
              : void navigation.openPage(() => (
                  <LeaderWeekScreen leader={leader} kind={kind} leaders={leaders} />
                ))
          }
        />
      )}
    </LoadedView>
  )
  return (
    <div className={styles.leaders}>
      {isTablet ? <PullToRefresh onRefresh={() => schedule.listPulled(kind)}>{rows}</PullToRefresh> : rows}
    </div>
  )
}

function ChosenLeader({ schedule, kind }: ListProps) {
  const { leaderId, choices } = useControllerState(schedule)
  const { value: leaders, status } = useControllerState(schedule.lists[kind])
  const leader = chosenLeader(leaders ?? [], leaderId)
  if (leader) return <LeaderPane key={leader.employeeId} leader={leader} choices={choices} />
  return <NothingChosen status={status} />
}
