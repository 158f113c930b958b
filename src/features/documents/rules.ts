import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentTab } from '../../services/documents/DocumentTab'
import type { DocumentToOpen } from '../../shared/documents/DocumentToOpen'

/** A transferred document opens without `staffIdVof2`, the person's own entry for it. */
export const documentToOpen = (document: DocumentListItem, documentTypeId: number): DocumentToOpen => ({
  document: documentTypeId === DocumentTab.transferred ? document.with({ staffIdVof2: 0 }) : document,
  documentTypeId,
})
