import { TriangleAlert } from 'lucide-react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { useDraft } from '../../state/drafts'
import { useController, useControllerState } from '../../state/hooks'
import { ConfirmButton } from '../../ui_kit/buttons/ConfirmButton'
import { DetailPage } from '../../ui_kit/dialogs/DetailPage'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useUnsaved } from '../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { confirmTransfer } from './TransferConfirmDialog'
import { hasRecipients, TransferController } from './TransferController'
import { TransferRecipientsPanel } from './TransferRecipientsPanel'
import styles from './TransferScreen.module.css'

export function TransferScreen({ args, close }: ScreenProps<'transfer_document'>) {
  const t = useTexts()
  const transfer = useController(() => new TransferController(args))
  const state = useControllerState(transfer)
  const canSend = hasRecipients(state)
  const isBegun = canSend || state.content !== ''
  useDraft(`transfer ${args.documentId}`, isBegun && state, transfer.restored)
  useUnsaved(isBegun || state.arriving > 0)

  const submit = async () => {
    closeKeyboard()
    const isTransferred = await transfer.checkRequested()
    if (typeof isTransferred !== 'boolean') return
    const { isToOne, isRepeated } = transfer
    const forceSubmit = await confirmTransfer({ isTransferred, isToOne, toAll: !isRepeated })
    if (forceSubmit === undefined) return
    if (await transfer.transferRequested(isTransferred, forceSubmit)) close(true)
  }

  return (
    <DetailPage title={t('transfer_document')} width="80%">
      {args.isSecurityDocument && (
        <p className={styles.warning}>
          <TriangleAlert size={20} aria-hidden />
          {t('warning_security_transfer_document')}
        </p>
      )}
      <div className={styles.form}>
        <TransferRecipientsPanel transfer={transfer} />
      </div>
      <DialogFooter>
        <ConfirmButton disabled={!canSend} onClick={submit}>
          {t('transfer_document')}
        </ConfirmButton>
      </DialogFooter>
    </DetailPage>
  )
}
