import { BriefcaseBusiness, CircleMinus, Send, Star, Trash2, Undo2 } from 'lucide-react'
import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import { ReceivedDocument } from '../../../services/documents/ReceivedDocument'
import { documentList } from '../../../shared/documents/DocumentListController'
import type { DocumentToActOn } from '../../../shared/documents/DocumentToOpen'
import type { Action } from '../../../ui_kit/actions/Action'
import { send } from '../../../ui_kit/busy/send'
import { ConfirmDialog } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { DeleteDocumentDialog } from './DeleteDocumentDialog'
import * as rules from './rules'

/**
 * An open document. Actions call `moved` after skipping the document or taking it back, and `deleted` after deleting
 * it.
 */
export interface ActedOn extends rules.DocumentInHand, Omit<DocumentToActOn, 'documentTypeId'> {
  moved(): void
  deleted(): void
}

const transfer: Pick<Action<ActedOn>, 'label' | 'icon' | 'isResting' | 'run'> = {
  label: ({ detail }) => (detail.isTransferring ? 'document_transferring' : 'transfer_document'),
  icon: Send,
  isResting: ({ detail }) => detail.isTransferring,
  run: openTransfer,
}

/** First the entries of the menu in their order, then the main buttons. */
export const documentActions: readonly Action<ActedOn>[] = [
  { ...transfer, key: 'transferToo', when: rules.canTransferToo },
  {
    key: 'mark',
    label: ({ detail }) => (detail.isImportantAll === 1 ? 'un_mark_important' : 'mark_important'),
    icon: Star,
    when: rules.canMark,
    run: toggleMark,
  },
  {
    key: 'assignTask',
    label: 'assign_task_vb',
    icon: BriefcaseBusiness,
    when: rules.canAssignTask,
    run: ({ detail }) => navigation.openDetail('/taskCreate', basisOfTask(detail)),
  },
  { key: 'delete', label: 'delete_document', icon: Trash2, when: rules.canDelete, run: askToDelete },
  {
    key: 'skip',
    label: 'skip',
    icon: CircleMinus,
    when: rules.canSkip,
    run: (document) => move(document, DocumentTab.skipped),
  },
  {
    key: 'takeBack',
    label: 'document_to_skip',
    icon: Undo2,
    when: rules.canTakeBack,
    run: (document) => move(document, DocumentTab.received),
  },
  { ...transfer, key: 'transfer', look: 'filled', when: rules.canTransfer },
  {
    key: 'sendToA05',
    label: 'transfer_a05',
    icon: Send,
    look: 'filled',
    when: rules.canSendToA05,
    run: askToSendToA05,
  },
]

function openTransfer({ detail }: ActedOn) {
  return navigation.openDetail('transfer_document', {
    documentId: detail.documentId,
    title: detail.title,
    isSecurityDocument: rules.isSecurityDocument(detail),
  })
}

/** Asks people to confirm, and sends the document to A05. The document stays open, because it stays in the list. */
function askToSendToA05({ detail }: ActedOn) {
  const { documentId, title } = detail
  return navigation.show((close) => (
    <ConfirmDialog
      title={translate('transfer_a05')}
      cancelLabel={translate('cancels')}
      confirmLabel={translate('confirm')}
      onConfirm={async () => {
        const { isDone } = await send(documentId, () => new DocumentRepository().sendDocument(documentId), {
          success: translate('transfer_a05_success'),
          failure: translate('transfer_a05_fail'),
          about: `${documentId} - ${title}`,
        })
        if (isDone) close()
      }}
    >
      <PictureMessage icon={Send}>{translate('confirm_transfer_a05')}</PictureMessage>
    </ConfirmDialog>
  ))
}

async function askToDelete({ document, opened, deleted }: ActedOn) {
  const isDeleted = await navigation.show<boolean>(
    (close) => <DeleteDocumentDialog document={document} opened={opened} onDeleted={() => close(true)} />,
    { leaveBy: 'back' },
  )
  if (isDeleted) deleted()
}

async function move({ document, moved }: ActedOn, documentTypeId: number) {
  if (await documentList().moveToFolder(document, documentTypeId)) moved()
}

async function toggleMark({ document, detail, opened, info }: ActedOn) {
  const isImportant = detail.isImportantAll !== 1
  const documents = new DocumentRepository()
  const isMarked = async (signal: AbortSignal) =>
    ((await documents.getDetailInfo(opened, signal)).isImportantAll === 1) === isImportant
  const mark = () => documents.markImportant([detail.documentId], isImportant)
  const { isDone } = await send([detail.documentId, isImportant], mark, {
    success: translate(isImportant ? 'mark_important_success' : 'un_mark_important_success'),
    ...documentList().found(document, isMarked),
  })
  if (!isDone) return
  info.change((known) => known.with({ isImportantAll: isImportant ? 1 : 0 }))
  documentList().importanceChanged(document.documentInStaffId, isImportant)
}

/**
 * Converts the detail to a row of a document list, because the form for a new mission expects such a row. Both have the
 * same keys.
 */
const basisOfTask = (detail: ActedOn['detail']) =>
  ReceivedDocument.fromJson({ ...detail.toJson(), isSelect: true })
