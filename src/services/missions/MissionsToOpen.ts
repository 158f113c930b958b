import type { SysOrganization } from '../../models/UserInfo'
import type { MissionType } from './MissionCatalog'

/** What another screen opens the missions with. */
export interface MissionsToOpen {
  /** Those that the person's unit performs, or those that it has assigned to others. */
  readonly kind: 'perform' | 'deliver'
  /** The tab of the list: ended ones, or all that are not closed. */
  readonly presetTab: 'end' | 'unClosed'
  readonly filter: SearchFilter
}

/** What missions are searched by. Dates are days, both ends included. */
export interface SearchFilter {
  readonly orgPerform?: SysOrganization
  readonly deadlineFrom?: Date
  readonly deadlineTo?: Date
  readonly assignFrom?: Date
  readonly assignTo?: Date
  readonly actualCompleteFrom?: Date
  readonly actualCompleteTo?: Date
  readonly missionTypes?: readonly MissionType[]
}
