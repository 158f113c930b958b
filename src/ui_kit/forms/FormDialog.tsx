import type { ReactNode } from 'react'
import { ButtonPair, type ButtonPairProps } from '../buttons/ButtonPair'
import { DialogFooter } from '../dialogs/DialogFooter'
import { DialogTitleBar } from '../dialogs/DialogTitleBar'
import { PopupDialog } from '../dialogs/PopupDialog'
import { useLayout } from '../look/useLayout'
import { navigation } from '../navigator/NavigationService'
import { useUnsaved } from '../navigator/useUnsaved'
import { useTexts } from '../texts/LanguageController'
import styles from './FormDialog.module.css'

/**
 * Something to fill in and to send. It stays open, with all that was typed, until `onConfirm` closes it, and asks
 * before anything is lost:
 *
 *   <FormDialog
 *     title={t('reject')}
 *     isChanged={reason !== ''}
 *     confirmLabel={t('reject')}
 *     canConfirm={reason.trim() !== ''}
 *     onConfirm={async () => (await controller.rejected(reason)) && close(true)}
 *   >
 *     <AppTextField hint={t('reason')} lines={5} value={reason} onChange={setReason} />
 *   </FormDialog>
 */
export function FormDialog({ title, isChanged, children, onCancel, ...pair }: FormDialogProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  useUnsaved(isChanged)
  return (
    <PopupDialog width={isTablet ? '65%' : undefined}>
      <DialogTitleBar title={title} />
      <div className={styles.fields}>{children}</div>
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('cancel')}
          confirmLabel={t('confirm')}
          {...pair}
          onCancel={onCancel ?? (() => navigation.leave())}
        />
      </DialogFooter>
    </PopupDialog>
  )
}

/** Its buttons say "cancel" and "confirm" unless told, and the first one leaves it. */
interface FormDialogProps extends Partial<ButtonPairProps> {
  title: string
  /** Whether something would be lost. */
  isChanged: boolean
  children: ReactNode
  onConfirm(): void
}
