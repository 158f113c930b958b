import { parseInOrder } from '../../models/parseInOrder'
import { child, flag, int, list, map, record, text } from '../../models/record'

export class MissionStatusOption extends record('MissionStatusOption', {
  missionStatusId: int(-1),
  name: text('Tất cả'),
  /** The code of the status in a search. */
  value: int(-1),
  locale: text(),
  statusType: int(),
  orderNumber: int(),
}) {}

export class MissionTypeEnumOption extends record('MissionTypeEnumOption', {
  type: int(),
  name: text(),
  order: int(),
}) {}

export class MissionType extends record('MissionType', {
  missionTypeId: int(),
  name: text(),
  delFlag: flag(),
}) {}

/**
 * The values by which missions can be searched and counted. The maps contain labels by code, in the order in which they
 * are shown.
 */
export class MissionCatalog extends record(
  'MissionCatalog',
  {
    listMissionStatus: list(child(MissionStatusOption)),
    missionTypeEnums: list(child(MissionTypeEnumOption)),
    mapPeriodLevel: map(text()),
    mapSteeringLevel: map(text()),
    frequencyUpdates: map(text()),
    missionTypes: list(child(MissionType)),
  },
  { parse: parseInOrder },
) {}
