import { child, childOrEmpty, flag, int, record, text } from '../../models/record'
import { SysOrganization, UserInfo } from '../../models/UserInfo'

/** A mission in a list. Its dates are strings, as the service sends them. */
export class MissionListItem extends record('MissionListItem', {
  missionId: int(),
  missionName: text(),
  orgAssign: childOrEmpty(SysOrganization),
  orgPerform: childOrEmpty(SysOrganization),
  createdDate: text(),
  updatedDate: text(),
  dateComplete: text(),
  assign: child(UserInfo),
  assistant: child(UserInfo),
  missionProgress: text(),
  status: int(),
  onTime: int(),
  idSourceMap: text(),
  isTransferOrgPerform: flag(),
  documentSymbol: text(),
  orgAssignId: int(),
  orgPerformId: int(),
  assistantId: int(),
  assignId: int(),
}) {}
