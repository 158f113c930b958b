import { dateTime } from '../../models/dateField'
import {
  child,
  flag,
  int,
  laterChild,
  list,
  named,
  optional,
  type RecordType,
  record,
  text,
} from '../../models/record'

import { SysOrganization, UserInfo } from '../../models/UserInfo'

/** All that is known of a mission itself. */
export class Mission extends record('Mission', {
  missionName: optional(text()),
  missionId: optional(int()),
  /** The day by which it is to be done. */
  dateComplete: dateTime('yyyy-MM-dd'),
  createdDate: dateTime('yyyy-MM-dd'),
  orgPerformId: optional(int()),
  orgPerform: child(SysOrganization),
  orgAssignId: optional(int()),
  orgAssign: child(SysOrganization),
  assistantId: optional(int()),
  assistant: child(UserInfo),
  levelImportance: optional(int()),
  levelImportanceName: optional(text()),
  assignId: optional(int()),
  assign: child(UserInfo),
  performId: optional(text()),
  performs: list(child(UserInfo)),
  /** 1 when a report needs a document. */
  isDocReport: optional(int()),
  createdBy: optional(int()),
  creator: child(UserInfo),
  steeringLevel: optional(int()),
  steeringLevelName: optional(text()),
  missionType: optional(int()),
  missionTypeName: optional(text()),
  /** What is done by now. */
  action: optional(text()),
  /** What is being done. */
  actionProcessing: optional(text()),
  status: optional(int()),
  recordDeliveries: optional(text()),
  resultFinal: optional(text()),
  strTarget: optional(text()),
  /** How often its performers report, from 1 for daily to 5 for one day. */
  frequenceUpdate: optional(int()),
  frequenceDetail: optional(text()),
  /** The unit has handed it on to another one. */
  isTransferOrgPerform: optional(flag()),
  onTime: optional(int()),
}) {}

export class MissionTreeNode extends record('MissionTreeNode', {
  missionId: optional(int()),
  missionParentId: optional(int()),
  name: optional(text()),
  subListMission: list(laterChild((): RecordType<MissionTreeNode> => MissionTreeNode)),
}) {}

export class MissionDetail extends record('MissionDetail', {
  missionTrees: list(child(MissionTreeNode)),
  mission: named('missionDetailDTO', child(Mission)),
}) {}

/** How many entries each section has. */
export class MissionDetailTabs extends record('MissionDetailTabs', {
  missionProgress: optional(int()),
  missionChild: optional(int()),
  additionalGoal: optional(int()),
  sourceMapMission: optional(int()),
  fileAndReferences: optional(int()),
  orgCombination: optional(int()),
  histTransferMission: optional(int()),
  directAssign: optional(int()),
}) {}

/** What the person may do. The service tells "no" from nothing at all. */
export class MissionActions extends record('MissionActions', {
  updateProgress: optional(flag()),
  progressApproval: optional(flag()),
  editMissionProcess: optional(flag()),
}) {
  get hasAction() {
    return this.updateProgress === true || this.progressApproval === true
  }
}
