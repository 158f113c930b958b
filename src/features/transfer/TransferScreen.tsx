import { TriangleAlert } from 'lucide-react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { useController, useControllerState } from '../../state/hooks'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { useModalTitleId } from '../../ui_kit/dialogs/Modal'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useUnsaved } from '../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { confirmTransfer } from './TransferConfirmDialog'
import { hasRecipients, TransferController } from './TransferController'
import { TransferRecipientsPanel } from './TransferRecipientsPanel'
import styles from './TransferScreen.module.css'

/** Hands a document on: on the phone a page, on the tablet in a dialog, which has a title of its own. */
export function TransferScreen({ args, close }: ScreenProps<'transfer_document'>) {
  const t = useTexts()
  const transfer = useController(() => new TransferController(args.documentId, args.isSecurityDocument))
  const state = useControllerState(transfer)
  // Whatever the layout has become meanwhile.
  const isPage = useModalTitleId() === undefined
  const canSend = hasRecipients(state)
  useUnsaved(canSend || state.arriving > 0 || state.content !== '')

  const submit = async () => {
    closeKeyboard()
    const isTransferred = await transfer.checkRequested()
    if (isTransferred === undefined) return
    const forceSubmit = await confirmTransfer(isTransferred)
    if (forceSubmit === undefined) return
    if (await transfer.transferRequested(forceSubmit)) close(true)
  }

  const Frame = isPage ? 'main' : 'div'
  return (
    <Frame className={styles.page}>
      {isPage && <PageTitleBar title={t('transfer_document')} />}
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
        <PrimaryButton disabled={!canSend} onClick={submit}>
          {t('transfer_document')}
        </PrimaryButton>
      </DialogFooter>
    </Frame>
  )
}
