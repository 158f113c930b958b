import { navigation } from '../../ui_kit/navigator/NavigationService'
import { documentList } from './DocumentListController'
import type { DocumentToOpen } from './DocumentToOpen'

/**
 * Opens a document from a report or a push message. If people delete the document, this removes it from the list of
 * documents and returns true.
 */
export async function openDocumentDetail(opened: DocumentToOpen) {
  const isGone = await navigation.openDetail('detail_document', opened)
  if (isGone) await documentList().documentDeleted(opened.document.documentInStaffId)
  return isGone
}
