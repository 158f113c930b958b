import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import type { DocumentToOpen } from '../../ui_kit/navigator/routes'

/** Transferred documents are looked at as nobody's own. */
export const documentToOpen = (document: DocumentListItem, documentTypeId: number): DocumentToOpen => ({
  document: documentTypeId === 3 ? document.with({ staffIdVof2: 0 }) : document,
  documentTypeId,
})
