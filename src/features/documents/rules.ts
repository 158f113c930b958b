import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentTab } from '../../services/documents/DocumentTab'
import type { DocumentToOpen } from '../../shared/documents/DocumentToOpen'

/**
 * `staffIdVof2` is the person from whose mailbox the document is opened. Transferred documents aren't opened from a
 * mailbox, so they have 0.
 */
export const documentToOpen = (document: DocumentListItem, documentTypeId: number): DocumentToOpen => ({
  document: documentTypeId === DocumentTab.transferred ? document.with({ staffIdVof2: 0 }) : document,
  documentTypeId,
})
