import { child, cutInt, list, optional, record, text } from '../../models/record'
import { UserInfo } from '../../models/UserInfo'

/** To whom somebody reported last. */
export class ReportNoteRecipients extends record('ReportNoteRecipients', {
  employeeTo: list(child(UserInfo)),
  /** They got a copy. */
  employeeCC: list(child(UserInfo)),
}) {}

/** A document with what the latest report said about it; null when none has named it. */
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
  /** In this order. */
  readonly lines: readonly DraftLine[]
}

/** A document in it. */
export interface DraftLine {
  readonly documentId: number
  readonly code: string
  readonly title: string
  /** Null until there is one; an emptied one is "". */
  readonly comment: string | null
  /** 1 for an important one. */
  readonly isImportant: number
}
