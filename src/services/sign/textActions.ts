import type { CommentFile } from '../files/CommentFile'

// The bodies of calls about an open text. Write the properties in this order, as the services expect them.

export interface OpinionQuestion {
  readonly textId: number
  readonly opinionContent: string
  readonly advisorIds: readonly number[]
  /** Whether the answers also complete the review of the person who asks. */
  readonly autoReview: boolean
  readonly files: readonly CommentFile[]
}

export interface OpinionAnswer {
  readonly textId: number
  /** The step in which the person was asked. */
  readonly textSignNextId: number
  readonly opinion: string
}

export interface AdditionalRequest {
  readonly textId: number
  readonly reason: string
  /** "2024-03-05" */
  readonly completedDate: string
}

export interface AssistantChange {
  readonly textId: number
  readonly assistantId: number
  readonly comment: string
}

export interface CommentCorrection {
  readonly comment: string
  readonly processId: number | null
  readonly filesCommentSignDTOS: readonly CommentFile[]
}
