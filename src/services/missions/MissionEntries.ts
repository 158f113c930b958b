import { dateTime } from '../../models/dateField'
import { child, int, list, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { MissionFile } from './MissionFile'

// The rows in the sections of a mission.

export class TaskProgressItem extends record('TaskProgressItem', {
  missionProcessId: optional(int()),
  createdBy: optional(int()),
  creator: child(UserInfo),
  createdDate: dateTime(),
  status: optional(int()),
  statusName: optional(text()),
  statusApprovedOrgPerform: optional(int()),
  statusOrgPerformName: optional(text()),
  statusApprovedOrgAssign: optional(int()),
  statusOrgAssignName: optional(text()),
  action: optional(text()),
  actionProcessing: optional(text()),
  period: optional(int()),
  periodName: optional(text()),
  fileMissionDetails: list(child(MissionFile)),
}) {}

export class SubTaskProgressItem extends record('SubTaskProgressItem', {
  missionName: optional(text()),
  orgPerformId: optional(int()),
  orgPerformName: optional(text()),
  dateComplete: dateTime(),
  action: optional(text()),
  actionProcessing: optional(text()),
  difficult: optional(text()),
  propose: optional(text()),
  status: optional(int()),
}) {}

/** What a leader has told the performers to do. */
export class DirectAssignment extends record('DirectAssignment', {
  id: optional(int()),
  createdBy: optional(int()),
  directorName: optional(text()),
  content: optional(text()),
  createdDate: optional(text()),
}) {}

/** A unit that works with the one that performs the mission. */
export class CombinedUnit extends record('CombinedUnit', {
  orgCombinationId: optional(int()),
  orgName: optional(text()),
  content: optional(text()),
  action: optional(text()),
}) {}
