import type { ReceivedDocument } from '../documents/ReceivedDocument'
import type { CommentFile } from '../files/CommentFile'

/** A new mission, as it is sent. Its dates are written by `formatDayBound`. */
export interface MissionCreateRequest {
  readonly orgAssignId: number
  /** The `employeeId` of the person who assigns the mission. Other people are identified by their `staffId`. */
  readonly assignId: number
  readonly reportType: number
  readonly reportDetail: string
  readonly sourceMissionOther: string | null
  readonly fileSourceMaps: readonly CommentFile[]
  readonly sourceDocumentDTOS: readonly ReceivedDocument[]
  readonly fileUploadDTOS: readonly CommentFile[]
  readonly steeringLevel: number
  /** Reversed: 0 means that the documents of the reports are passed on, too, and 1 that they aren't. */
  readonly isTransfer: 0 | 1
  readonly missionDetailDTOS: readonly MissionDetailItem[]
  readonly reportEndDate: string
  readonly missionParentId: null
  readonly sourceMissionDTOS: readonly []
}

/** One task of the mission. */
export interface MissionDetailItem {
  readonly content: string
  readonly performIds: readonly number[]
  readonly dateStart: string
  readonly levelImportance: number
  readonly orgPerformIds: readonly number[]
  readonly isDocReport: number
  readonly documents: readonly ReceivedDocument[]
  readonly groupTaskId: number | null
  readonly recordDeliveries: string
  readonly missionGroup: number | null
  readonly deadline: string
  readonly missionType: number | null
  readonly orgCombinationId: readonly number[]
  readonly assistantId: number | null
  readonly strTarget: string
  readonly resultFinal: string
}
