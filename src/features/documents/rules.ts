import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentTab } from '../../services/documents/DocumentTab'
import type { DocumentToOpen } from '../../shared/documents/DocumentToOpen'

/** Without `staffIdVof2`, a transferred document opens as one that isn't the person's own. */
export const documentToOpen = (document: DocumentListItem, documentTypeId: number): DocumentToOpen => ({
  document: documentTypeId === DocumentTab.transferred ? document.with({ staffIdVof2: 0 }) : document,
  documentTypeId,
})
