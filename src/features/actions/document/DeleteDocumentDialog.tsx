import { Trash2, TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import type { Refusal } from '../../../network/refusalOf'
import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import { documentList } from '../../../shared/documents/DocumentListController'
import type { DocumentToActOn } from '../../../shared/documents/DocumentToOpen'
import { send } from '../../../ui_kit/busy/send'
import { ConfirmDialog } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Asks before a document is deleted. If the service refuses, the reason replaces the question. */
export function DeleteDocumentDialog({ document, opened, onDeleted }: DeleteDocumentDialogProps) {
  const t = useTexts()
  const [fault, setFault] = useState<TextKey | null>(null)

  const confirm = async () => {
    const documents = new DocumentRepository()
    const ids = [document.documentId]
    const { kind, refusal } = await send(ids, () => documents.deleteDocuments(ids), {
      success: t('delete_document_success'),
      failure: '',
      ...documentList().found(document, (signal) => documents.isGone(opened, signal)),
    })
    if (kind === 'done') onDeleted()
    else if (kind !== 'unclear') setFault(faultOf(refusal))
  }

  return (
    <ConfirmDialog
      title={t('delete_document')}
      cancelLabel={t(fault ? 'back' : 'cancels')}
      confirmLabel={fault ? null : t('confirm')}
      onConfirm={confirm}
    >
      {fault ? (
        <PictureMessage icon={TriangleAlert}>
          <div role="alert">
            <strong>{t('delete_document_title_error')}</strong>
            <p>{t(fault)}</p>
          </div>
        </PictureMessage>
      ) : (
        <PictureMessage icon={Trash2}>{t('delete_document_title')}</PictureMessage>
      )}
    </ConfirmDialog>
  )
}

interface DeleteDocumentDialogProps extends Pick<DocumentToActOn, 'document' | 'opened'> {
  onDeleted(): void
}

const faults: Readonly<Record<string, TextKey>> = {
  DOCUMENT_ALREADY_TRANSFERRED: 'delete_document_error_1',
  DOCUMENT_IN_BRIEF: 'delete_document_error_2',
  DOCUMENT_HAS_MISSION: 'delete_document_error_3',
  DOCUMENT_DELETE_VIOLATION: 'delete_document_error_5',
  MULTI_DOCUMENT_DELETE_VIOLATION: 'delete_document_error_6',
  DOCUMENT_CREATED_MEETING: 'delete_document_error_7',
}

/** Returns the message for a refusal. Only replies with an error status name the reason. */
const faultOf = (refusal: Refusal | null): TextKey =>
  (refusal?.hasErrorStatus && faults[refusal.code]) || 'delete_document_error_unknown'
