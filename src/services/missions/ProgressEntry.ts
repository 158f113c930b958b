import { dateTime } from '../../models/dateField'
import { parseInOrder } from '../../models/parseInOrder'
import { child, int, list, map, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'
import { ReceivedDocument } from '../documents/ReceivedDocument'
import type { CommentFile } from '../files/CommentFile'
import { MissionFile } from './MissionFile'

/** A report on a mission, with the comments of the unit that performs it and the unit that assigned it. */
export class ProgressEntry extends record('ProgressEntry', {
  createdBy: optional(int()),
  creator: child(UserInfo),
  /** One of `MissionStatusTab`. */
  status: optional(int()),
  statusName: optional(text()),
  action: optional(text()),
  actionProcessing: optional(text()),
  difficult: optional(text()),
  propose: optional(text()),
  periodName: optional(text()),
  period: optional(int()),
  strNote: optional(text()),
  reason: optional(text()),
  newDeadline: dateTime(),
  actualCompleteDate: dateTime(),
  createdDate: dateTime(),
  statusApprovedOrgPerform: optional(int()),
  statusApprovedOrgPerformName: optional(text()),
  commentOrgPerform: optional(text()),
  statusApprovedOrgAssign: optional(int()),
  statusApprovedOrgAssignName: optional(text()),
  commentOrgAssign: optional(text()),
  fileMissionDetails: list(child(MissionFile)),
  sourceMapDocument: list(child(ReceivedDocument)),
}) {}

/** A unit's decision on a report, with the codes of the service. */
export const Verdict = { waiting: 1, approved: 2, refused: 3 } as const

/** The labels for the progress of a mission, by key. */
export class UpdateProgressCatalog extends record(
  'UpdateProgressCatalog',
  { periodLevel: map(text()) },
  { parse: parseInOrder },
) {}

/** A report, as it is sent. */
export interface ProgressReport {
  /** The id of the report to correct. Null for a new report. */
  readonly missionProcessId: number | null
  readonly missionId: number
  /** The status that the performers report or request: one of `MissionStatusTab`. */
  readonly status: number
  readonly dateComplete: string
  readonly period: number | null
  readonly reason: string
  readonly action: string
  readonly actionProcessing: string
  readonly strNote: string
  readonly difficult: string
  readonly propose: string
  readonly sourceDocumentDTOS: readonly ReceivedDocument[]
  readonly files: readonly CommentFile[]
  readonly actualCompleteDate: string
}
