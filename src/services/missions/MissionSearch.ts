import { formatDate } from '../../models/dates'
import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../people/StaffContact'
import type { MissionType } from './MissionCatalog'

/** `perform` means the missions of the person's unit, `deliver` those that it has assigned to others. */
export type MissionKind = 'perform' | 'deliver'

export interface MissionSearch {
  readonly kind: MissionKind
  /** One of `MissionStatusTab`. */
  readonly status: number
  readonly keyword: string
  readonly filter: SearchFilter
}

/**
 * Null doesn't restrict the search, and neither does an empty text or list. Both ends of a range of days are included.
 */
export interface SearchFilter {
  readonly orgPerform: SysOrganization | null
  readonly deadlineFrom: Date | null
  readonly deadlineTo: Date | null
  /** Where the mission comes from. */
  readonly sourceText: string
  readonly frequency: number | null
  readonly updatedFrom: Date | null
  readonly updatedTo: Date | null
  readonly orgAssign: SysOrganization | null
  readonly assigner: StaffContact | null
  readonly assignFrom: Date | null
  readonly assignTo: Date | null
  readonly performers: readonly StaffContact[]
  /** The progress of the mission. */
  readonly percent: number | null
  readonly steeringLevel: number | null
  readonly missionTypes: readonly MissionType[]
  readonly actualCompleteFrom: Date | null
  readonly actualCompleteTo: Date | null
}

export const emptyFilter: SearchFilter = {
  orgPerform: null,
  deadlineFrom: null,
  deadlineTo: null,
  sourceText: '',
  frequency: null,
  updatedFrom: null,
  updatedTo: null,
  orgAssign: null,
  assigner: null,
  assignFrom: null,
  assignTo: null,
  performers: [],
  percent: null,
  steeringLevel: null,
  missionTypes: [],
  actualCompleteFrom: null,
  actualCompleteTo: null,
}

/** Returns the search in the form that the service expects, with all keys. */
export const missionSearchBody = ({ kind, status, keyword, filter }: MissionSearch) => ({
  keyword: keyword.trim(),
  status: [status],
  type: kind === 'perform' ? 1 : 2,
  orgPerformId: filter.orgPerform?.sysOrganizationId ?? null,
  sourceMap: filter.sourceText.trim(),
  startDeadlineDate: dayText(filter.deadlineFrom),
  endDeadlineDate: dayText(filter.deadlineTo),
  orgAssignId: filter.orgAssign?.sysOrganizationId ?? null,
  assignId: filter.assigner?.staffId ?? null,
  startAssignDate: dayText(filter.assignFrom),
  endAssignDate: dayText(filter.assignTo),
  performIds: filter.performers.map(({ staffId }) => staffId),
  percent: filter.percent,
  steeringLevel: filter.steeringLevel,
  frequencyUpdate: filter.frequency,
  startUpdateDate: dayText(filter.updatedFrom),
  endUpdateDate: dayText(filter.updatedTo),
  missionTypes: filter.missionTypes.map(({ missionTypeId }) => missionTypeId),
  startActualCompleteDate: dayText(filter.actualCompleteFrom),
  endActualCompleteDate: dayText(filter.actualCompleteTo),
})

/** Writes a day in the form that lists and approvals of missions expect. */
export const dayText = (day: Date | null) => day && formatDate('yyyy-MM-ddT00:00:00.000', day)
