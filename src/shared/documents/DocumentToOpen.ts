import type { DocumentDetail } from '../../services/documents/DocumentDetail'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import type { OpenedDocument } from '../../services/documents/DocumentRepository'
import type { Loaded } from '../../state/Loaded'

/** A document, and where it was found: what can be done with it depends on that. */
export type DocumentToOpen = { readonly document: DocumentListItem } & (
  | { readonly documentTypeId: number; readonly report?: undefined }
  | { readonly report: ReportOfDocument; readonly documentTypeId?: undefined }
)

/** The report in which somebody opens a document. */
export interface ReportOfDocument {
  readonly id: number
  /** What was said there about the document. */
  readonly comment: string
}

/** What the actions at the foot of an open document stand on. */
export interface DocumentToActOn {
  readonly document: DocumentListItem
  /** The tab from which it was opened; none from a report. */
  readonly documentTypeId: number | undefined
  /** How the bank is asked for it. */
  readonly opened: OpenedDocument
  /** What is known of it, for a change also to be written there. `isTransferring` follows the bank. */
  readonly info: Loaded<DocumentDetail>
}
