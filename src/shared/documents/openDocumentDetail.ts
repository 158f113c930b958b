import { openDetail } from '../../ui_kit/dialogs/openDetail'
import { DocumentListController } from './DocumentListController'
import type { DocumentToOpen } from './DocumentToOpen'

/** From anywhere but the lists, which have a place of their own for it. True when it was deleted there. */
export async function openDocumentDetail(opened: DocumentToOpen) {
  const isGone = await openDetail('detail_document', opened, { title: 'detail_document', width: '70%' })
  if (isGone) await DocumentListController.ofSession().documentDeleted(opened.document.documentInStaffId)
  return isGone
}
