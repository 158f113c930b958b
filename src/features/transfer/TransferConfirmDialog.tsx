import { History, Send } from 'lucide-react'
import { useState } from 'react'
import { ConfirmDialog } from '../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../ui_kit/dialogs/PictureMessage'
import { RadioOptionGroup } from '../../ui_kit/fields/RadioOptionGroup'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './TransferConfirmDialog.module.css'

/**
 * Asks people to confirm that they want to send the document. Returns true if receivers who already have it should get
 * it again, and undefined if it shouldn't be sent.
 */
export const confirmTransfer = (transfer: Omit<TransferConfirmDialogProps, 'onConfirm'>) =>
  navigation.show<boolean>((close) => <TransferConfirmDialog {...transfer} onConfirm={close} />, {
    leaveBy: 'back',
  })

function TransferConfirmDialog({ isTransferred, isToOne, toAll, onConfirm }: TransferConfirmDialogProps) {
  const t = useTexts()
  // With a single receiver there is no choice: they get the document again, or nobody does.
  const hasChoice = isTransferred && !isToOne
  const [forceSubmit, setForceSubmit] = useState(toAll || !hasChoice)
  const ofReceivers = isToOne ? 'transfer_again_confirm' : 'confirm_text_transfer'
  const question = isTransferred ? ofReceivers : 'transfer_document_confirm'
  return (
    <ConfirmDialog
      title={t('transfer_document')}
      cancelLabel={t('cancel')}
      confirmLabel={t('continue')}
      onConfirm={() => onConfirm(forceSubmit)}
    >
      <PictureMessage icon={isTransferred ? History : Send}>{t(question)}</PictureMessage>
      {hasChoice && (
        <div className={styles.choice}>
          <RadioOptionGroup
            label={t('confirm_text_transfer')}
            options={[
              { value: true, label: t('transfer_all') },
              { value: false, label: t('transfer_not_received') },
            ]}
            value={forceSubmit}
            onChange={setForceSubmit}
          />
        </div>
      )}
    </ConfirmDialog>
  )
}

interface TransferConfirmDialogProps {
  /** Whether any receiver already has the document. */
  isTransferred: boolean
  isToOne: boolean
  /** Whether the dialog begins with the choice that all receivers get the document, even those who already have it. */
  toAll: boolean
  onConfirm(forceSubmit: boolean): void
}
