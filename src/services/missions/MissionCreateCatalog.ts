import { parseInOrder } from '../../models/parseInOrder'
import { child, int, list, map, record, required, text } from '../../models/record'
import { SysOrganization, UserInfo } from '../../models/UserInfo'
import { MissionType } from './MissionCatalog'

export class SteeringLevelOption extends record('SteeringLevelOption', { id: int(), name: text() }) {}

/**
 * The choices for a new mission, and its first values. The maps contain labels by key, in the order in which they are
 * shown.
 */
export class MissionCreateCatalog extends record(
  'MissionCreateCatalog',
  {
    /** The person's own unit. By default it assigns the mission. */
    vhrOrgDTO: required(child(SysOrganization)),
    /** The person who assigns the mission by default, if they are a manager of the unit. */
    userDTO: required(child(UserInfo)),
    /** The choices for how often the performers report. */
    dateReportMission: map(text()),
    steeringLevels: list(child(SteeringLevelOption)),
    missionTypes: list(child(MissionType)),
    missionGroups: map(text()),
    missionImportance: map(text()),
    /** The choices for whether a report needs a document. */
    missionReport: map(text()),
    groupTask: map(text()),
  },
  { parse: parseInOrder },
) {}
