import { parseInOrder } from '../../models/parseInOrder'
import { child, int, list, map, record, required, text } from '../../models/record'
import { SysOrganization, UserInfo } from '../../models/UserInfo'
import { MissionType } from './MissionCatalog'

export class SteeringLevelOption extends record('SteeringLevelOption', { id: int(), name: text() }) {}

/** What a new mission can be given, and what it begins with. The maps hold labels by key, in the order to show them. */
export class MissionCreateCatalog extends record(
  'MissionCreateCatalog',
  {
    /** The person's own unit, which assigns it at first. */
    vhrOrgDTO: required(child(SysOrganization)),
    /** Who assigns it at first, if the unit has that manager. */
    userDTO: required(child(UserInfo)),
    /** How often its performers report. */
    dateReportMission: map(text()),
    steeringLevels: list(child(SteeringLevelOption)),
    missionTypes: list(child(MissionType)),
    missionGroups: map(text()),
    missionImportance: map(text()),
    /** Whether a report needs a document. */
    missionReport: map(text()),
    groupTask: map(text()),
  },
  { parse: parseInOrder },
) {}
