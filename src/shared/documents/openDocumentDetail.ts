import { navigation } from '../../ui_kit/navigator/NavigationService'
import { documentList } from './DocumentListController'
import type { DocumentToOpen } from './DocumentToOpen'

/** From anywhere but the lists, which have a place of their own for it. True when it was deleted there. */
export async function openDocumentDetail(opened: DocumentToOpen) {
  const isGone = await navigation.openDetail('detail_document', opened)
  if (isGone) await documentList().documentDeleted(opened.document.documentInStaffId)
  return isGone
}
