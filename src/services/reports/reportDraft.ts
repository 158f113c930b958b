import { child, cutInt, list, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'

export class ReportNoteRecipients extends record('ReportNoteRecipients', {
  employeeTo: list(child(UserInfo)),
  employeeCC: list(child(UserInfo)),
}) {}

/** A document, and what the latest report said about it. `comment` is null if no report has contained the document. */
export class ReportedDocument extends record('ReportedDocument', {
  documentId: cutInt(),
  comment: optional(text()),
}) {}

/** A report that is ready to be sent. */
export interface ReportDraft {
  readonly leaderIds: readonly number[]
  readonly receiverIds: readonly number[]
  /** "2024-03-05" */
  readonly reportDate: string
  /** In the order of the report. */
  readonly lines: readonly DraftLine[]
}

/** A document in the report. */
export interface DraftLine {
  readonly documentId: number
  readonly code: string
  readonly title: string
  /** Null if there has never been a comment, "" if it was deleted. */
  readonly comment: string | null
  /** 1 for an important document. */
  readonly isImportant: number
}
