import { navigation } from '../../ui_kit/navigator/NavigationService'
import { documentList } from './DocumentListController'
import type { DocumentToOpen } from './DocumentToOpen'

/**
 * Opens a document from a report or a push message, but not from the list of documents. Returns true if people have
 * deleted the document.
 */
export async function openDocumentDetail(opened: DocumentToOpen) {
  const isGone = await navigation.openDetail('detail_document', opened)
  if (isGone) await documentList().documentDeleted(opened.document.documentInStaffId)
  return isGone
}
