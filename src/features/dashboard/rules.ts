import { UserRoles } from '../../models/enumerations'
import { type Period, periodOf } from '../../services/dashboard/periods'
import type { SlaChart } from '../../services/dashboard/SlaChart'
import type { Session } from '../../state/Session'
import type { TextKey } from '../../ui_kit/texts/keys'

/** Returns the numbers of all half-years since January 2019. 1 is the present one. */
export function periodNumbers(now?: Date) {
  const { year, half } = periodOf(1, now)
  return Array.from({ length: 2 * (year - 2019) + half }, (_, index) => index + 1)
}

export const monthsOf = ({ half }: Period) => [1, 2, 3, 4, 5, 6].map((month) => month + 6 * (half - 1))

export const monthKey = (month: number) => `th${month}` as Extract<TextKey, `th${number}`>

/** Returns the tabs for the leader's and the assistant's figures. The person's own role comes first. */
export function roleTabs({ isTgd, hasTgdLeader, hasAssistants, roleLevel }: RoleFlags): readonly RoleTab[] {
  const isAssistant = roleLevel === UserRoles.tl
  const assistsCeo = hasTgdLeader && (isAssistant || !hasAssistants)
  const isAboutCeo = isTgd || assistsCeo
  const assistant: RoleTab = { showsLeader: false, label: isAboutCeo ? 'vp_ceo' : 'assistant' }
  const leader: RoleTab = { showsLeader: true, label: isAboutCeo ? 'ceo' : 'boss' }
  const isLeader = isTgd || !(isAssistant || assistsCeo)
  return isLeader ? [leader, assistant] : [assistant, leader]
}

export const showsLeaderAtFirst = (person: RoleFlags) => roleTabs(person)[0]?.showsLeader === true

type RoleFlags = Pick<Session, 'isTgd' | 'hasTgdLeader' | 'hasAssistants' | 'roleLevel'>

interface RoleTab {
  readonly showsLeader: boolean
  readonly label: TextKey
}

/**
 * Returns the monthly percentages of a group, and their mean. Group 4 is the average of all groups. If there are
 * several series, the last one with a value counts.
 */
export function slaOf({ slaProcesses }: SlaChart, period: Period, showsLeader: boolean, group: number) {
  const months = monthsOf(period)
  const series = slaProcesses
    .filter(
      ({ year, typeRole, typeGroup }) =>
        year === period.year && typeRole === (showsLeader ? 0 : 1) && typeGroup === group,
    )
    .map(({ monthValueMap }) => months.map((month) => monthValueMap.get(`${month}`) ?? 0))
  const values = series.findLast((values) => values.some(isCounted)) ?? months.map(() => 0)
  const counted = values.filter(isCounted)
  const sum = counted.reduce((total, value) => total + value, 0)
  return { mean: Math.round(sum / Math.max(1, counted.length)), points: withoutEnd(values) }
}

/** Months without documents have the value 0. */
const isCounted = (value: number) => value >= 1

/** Replaces the zeros at the end with null, so that the line ends before them. */
function withoutEnd(values: readonly number[]) {
  const points: (number | null)[] = [...values]
  for (let month = values.length - 1; month >= 0; month--) {
    if (values[month] === 0) points[month] = null
    if ((values[month - 1] ?? 0) > 0) break
  }
  return points
}

/** Returns a share such as "66.7 %". */
export const rateText = (part: number | null, total: number | null) =>
  `${(total ? Math.round(((part ?? 0) / total) * 1000) / 10 : 0).toFixed(1)} %`
