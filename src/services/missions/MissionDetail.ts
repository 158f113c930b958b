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

/** A mission, with its units, people, dates and texts. */
export class Mission extends record('Mission', {
  missionName: optional(text()),
  missionId: optional(int()),
  /** The deadline. */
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
  /** 1 if a report needs a document. */
  isDocReport: optional(int()),
  createdBy: optional(int()),
  creator: child(UserInfo),
  steeringLevel: optional(int()),
  steeringLevelName: optional(text()),
  missionType: optional(int()),
  missionTypeName: optional(text()),
  /** What has been done so far. */
  action: optional(text()),
  /** What is being done. */
  actionProcessing: optional(text()),
  status: optional(int()),
  recordDeliveries: optional(text()),
  resultFinal: optional(text()),
  strTarget: optional(text()),
  /** How often the performers report: 1 daily, 2 weekly, 3 monthly, 4 quarterly, 5 on a single day. */
  frequenceUpdate: optional(int()),
  frequenceDetail: optional(text()),
  /** Whether the unit has passed the mission on to another one. */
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

/** The number of entries in each section. */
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

/**
 * What the person may do with the mission. Null means that the service has sent no value. `rules.ts` treats null
 * differently from false.
 */
export class MissionActions extends record('MissionActions', {
  updateProgress: optional(flag()),
  progressApproval: optional(flag()),
  editMissionProcess: optional(flag()),
}) {
  get hasAction() {
    return this.updateProgress === true || this.progressApproval === true
  }
}
