import { bankNow, dayOf, tryParseDateTime } from '../../models/dates'
import type { MissionStatusOption } from '../../services/missions/MissionCatalog'
import { MissionStatusTab } from '../../services/missions/MissionStatusTab'
import { Verdict } from '../../services/missions/ProgressEntry'
import { translate } from '../../ui_kit/texts/LanguageController'

/** The values that decide the status of a mission. Rows of lists and details both have them. */
interface Standing {
  readonly status: number | null
  readonly isTransferOrgPerform: boolean | null
  /** The deadline. */
  readonly dateComplete: string | Date | null
  readonly onTime: number | null
}

/** A mission is overdue from the day after its deadline, as long as its unit still has to work on it. */
export function isMissionOverdue({ status, isTransferOrgPerform, dateComplete }: Standing) {
  const deadline = typeof dateComplete === 'string' ? tryParseDateTime(dateComplete) : dateComplete
  const isToDo = status === MissionStatusTab.unProcess || status === MissionStatusTab.processing
  return isToDo && !isTransferOrgPerform && deadline !== null && dayOf(deadline) < dayOf(bankNow())
}

export const missionStatusText = (options: StatusNames, mission: Standing) => nameOf(options, codeOf(mission))

export const overdueText = (options: StatusNames, { onTime }: Standing) =>
  onTime === 1 ? translate('overdue_task') : nameOf(options, MissionStatusTab.slowProgress)

const nameOf = (options: StatusNames, code: number) =>
  options ? (options.find(({ value }) => value === code)?.name ?? 'N/A') : '…'

/** The names of the statuses. Undefined until they have loaded. */
type StatusNames = readonly MissionStatusOption[] | undefined

const codeOf = ({ status, isTransferOrgPerform }: Standing) =>
  isTransferOrgPerform ? MissionStatusTab.transferred : (status ?? 0)

// These colours are dark enough for text on a light shade of the same colour.
const [red, green, slate, waiting] = ['var(--red-44)', 'var(--green-24)', 'var(--slate-26)', 'var(--waiting)']

export const overdueColor = red
export const missionStatusColor = (mission: Standing) => missionColors[codeOf(mission)] ?? slate
/** The colour of a report in the list. */
export const reportStatusColor = (status: number | null) => reportColors[status ?? 0] ?? slate
/** The colour of a report that is open. */
export const openReportColor = (status: number | null) =>
  status === unProcess ? slate : reportStatusColor(status)
/** The colour of a unit's verdict on a report. */
export const approvalStatusColor = (status: number | null) => approvalColors[status ?? 0] ?? slate

const { slowProgress, unProcess, processing, finish, end, closed, requestExtend } = MissionStatusTab
type Colors = Readonly<Record<number, string>>
const missionColors: Colors = {
  [slowProgress]: red,
  [processing]: waiting,
  [finish]: 'var(--blue-55)',
  [end]: green,
  [closed]: green,
  [requestExtend]: waiting,
}
const reportColors: Colors = {
  [unProcess]: waiting,
  [processing]: waiting,
  [finish]: 'var(--brand)',
  [requestExtend]: waiting,
}
const approvalColors: Colors = {
  [Verdict.waiting]: waiting,
  [Verdict.approved]: green,
  [Verdict.refused]: red,
}
