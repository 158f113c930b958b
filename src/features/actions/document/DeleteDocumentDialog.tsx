import { Trash2, TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import { type Refusal, refusalOf } from '../../../network/refusalOf'
import { isCancelled } from '../../../platform/isCancelled'
import { Logger } from '../../../platform/Logger'
import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { ConfirmDialog } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'

/** Asks first. Where the service refuses, the reason takes the place of the question. */
export function DeleteDocumentDialog({ documentIds, onDeleted }: DeleteDocumentDialogProps) {
  const t = useTexts()
  const [fault, setFault] = useState<TextKey | null>(null)

  const confirm = async () => {
    try {
      await whileBusy(() => new DocumentRepository().deleteDocuments(documentIds))
    } catch (error) {
      Logger.info('DeleteDocumentDialog', error)
      if (!isCancelled(error)) setFault(faultOf(refusalOf(error)))
      return
    }
    showStatusToast('success', t('delete_document_success'))
    onDeleted()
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

interface DeleteDocumentDialogProps {
  documentIds: readonly number[]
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

/** The service says why only with a status of its own. */
const faultOf = (refusal: Refusal | null): TextKey =>
  (refusal?.hasErrorStatus && faults[refusal.code]) || 'delete_document_error_unknown'
