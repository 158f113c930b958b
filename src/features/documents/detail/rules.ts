import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import type { OpenedDocument } from '../../../services/documents/DocumentRepository'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import type { DetailFileAttach } from '../../../services/files/DetailFileAttach'
import type { FileModel } from '../../../services/files/FileModel'
import type { DocumentToOpen } from '../../../shared/documents/DocumentToOpen'

export const keyOf = ({ document, report }: DocumentToOpen): OpenedDocument => ({
  documentId: document.documentId,
  staffIdVof2: document.staffIdVof2,
  reportId: report?.id ?? null,
})

/** Whether the document was sent to the reader. Others see it only in a report, without its actions and receivers. */
export const isSentToReader = ({ isSend }: DocumentDetail, { report }: DocumentToOpen) => !report || isSend

export function hasActions(detail: DocumentDetail, opened: DocumentToOpen) {
  const isOwnElectronic =
    detail.creatorIdVof2 === 0 && detail.isArrive === 6 && opened.documentTypeId === DocumentTab.received
  return isSentToReader(detail, opened) && !isOwnElectronic
}

/** Returns a list with the main file. Without a main file, `attach` is an empty record, and the list is empty, too. */
export const mainFileOf = ({ attach }: DetailFileAttach): readonly FileModel[] =>
  attach.name !== '' && attach.fileSize > 0 ? [attach] : []

export const filesOf = (attachments: DetailFileAttach): readonly FileModel[] => [
  ...mainFileOf(attachments),
  ...attachments.textOtherAttachment,
  ...attachments.textAttachment,
  ...attachments.attachmentDocument,
]
