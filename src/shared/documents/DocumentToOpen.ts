import type { DocumentDetail } from '../../services/documents/DocumentDetail'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import type { OpenedDocument } from '../../services/documents/DocumentRepository'
import type { Loaded } from '../../state/Loaded'

/** A document, and where people found it: what they can do with it depends on that. */
export type DocumentToOpen = { readonly document: DocumentListItem } & (
  | { readonly documentTypeId: number; readonly report?: undefined }
  | { readonly report: ReportOfDocument; readonly documentTypeId?: undefined }
)

/** The report from which people open a document. */
export interface ReportOfDocument {
  readonly id: number
  /** What the report says about the document. */
  readonly comment: string
}

/** What the actions at the foot of an open document need to know. */
export interface DocumentToActOn {
  readonly document: DocumentListItem
  /** The tab from which the document was opened. Undefined for a document of a report. */
  readonly documentTypeId: number | undefined
  /** Identifies the document in calls to the bank. */
  readonly opened: OpenedDocument
  /** The details of the document. Actions make their changes here, too. `isTransferring` follows the bank. */
  readonly info: Loaded<DocumentDetail>
}
