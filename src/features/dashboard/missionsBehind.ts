import { endOfMonth, isSameMonth, startOfDay, subDays } from 'date-fns'
import { bankNow } from '../../models/dates'
import { SysOrganization } from '../../models/UserInfo'
import type { SearchFilter } from '../../services/missions/MissionSearch'
import type { MonthlyStatistics, OrgPerformStatistics } from '../../services/missions/MissionStatistics'
import type { MissionsToOpen } from '../../services/missions/MissionsToOpen'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { MissionDashboardState } from './MissionDashboardController'

type Shown = Pick<MissionDashboardState, 'assignKind' | 'counted'>

/** Returns a function that opens the list of the counted missions. */
export const missionsOpener = (missions: MissionsToOpen) => () => navigation.goTo('/taskList', missions)

export function missionsInTotal(presetTab: MissionsToOpen['presetTab'], shown: Shown): MissionsToOpen {
  const { fromDate: from, toDate: to } = shown.counted
  return missionsBetween(from, to, presetTab, shown, { deadlineFrom: from, deadlineTo: subDays(to, 1) })
}

/** Returns the missions behind a month's figure: all that were completed from `fromDate` to the end of that month. */
export function missionsUntil({ month }: MonthlyStatistics, shown: Shown): MissionsToOpen {
  const from = shown.counted.fromDate
  const to = endOf(month ?? '')
  return missionsBetween(from, to, 'end', shown, { deadlineFrom: from, deadlineTo: to })
}

export function missionsOfUnit(
  { orgPerformId, orgPerformName }: OrgPerformStatistics,
  presetTab: MissionsToOpen['presetTab'],
  shown: Shown,
): MissionsToOpen {
  const { fromDate: from, toDate: to } = shown.counted
  const name = orgPerformName ?? ''
  return missionsBetween(from, to, presetTab, shown, {
    orgPerform: new SysOrganization({ sysOrganizationId: orgPerformId ?? -1, name, pathName: name }),
    ...(presetTab === 'unClosed' && { deadlineFrom: from, deadlineTo: subDays(to, 1) }),
  })
}

const missionsBetween = (
  from: Date,
  to: Date,
  presetTab: MissionsToOpen['presetTab'],
  { assignKind, counted }: Shown,
  more: Partial<SearchFilter>,
): MissionsToOpen => ({
  kind: assignKind,
  presetTab,
  filter: {
    missionTypes: counted.missionTypes,
    assignFrom: from,
    assignTo: to,
    ...(presetTab === 'end' && { actualCompleteFrom: from, actualCompleteTo: to }),
    ...more,
  },
})

/** Returns the last day of a month such as "03/2026". For the present month it returns the present time. */
function endOf(month: string) {
  const [number = 1, year = 1970] = month.split('/').map(Number)
  const day = new Date(year, number - 1)
  return isSameMonth(day, bankNow()) ? bankNow() : startOfDay(endOfMonth(day))
}
