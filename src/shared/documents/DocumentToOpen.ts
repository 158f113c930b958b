import type { DocumentDetail } from '../../services/documents/DocumentDetail'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import type { OpenedDocument } from '../../services/documents/DocumentRepository'
import type { Loaded } from '../../state/Loaded'

/** A document, and the tab or report from which people open it. What they can do with the document depends on that. */
export type DocumentToOpen = { readonly document: DocumentListItem } & (
  | { readonly documentTypeId: number; readonly report?: undefined }
  | { readonly report: ReportOfDocument; readonly documentTypeId?: undefined }
)

export interface ReportOfDocument {
  readonly id: number
  readonly comment: string
}

/** The data for the actions at the foot of an open document. */
export interface DocumentToActOn {
  readonly document: DocumentListItem
  /** The tab from which the document was opened. Undefined for a document of a report. */
  readonly documentTypeId: number | undefined
  /** Identifies the document in calls to the bank. */
  readonly opened: OpenedDocument
  /**
   * The details of the document. Actions update them after a change. Only `isTransferring` is left to
   * `DocumentDetailLoader`, which asks the bank for it.
   */
  readonly info: Loaded<DocumentDetail>
}
