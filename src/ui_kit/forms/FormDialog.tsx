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
 *     confirmLabel={t('send')}
 *     canConfirm={reason.trim() !== ''}
 *     onConfirm={async () => (await controller.rejected(reason)) && close(true)}
 *   >
 *     <AppTextField hint={t('reason')} lines={5} value={reason} onChange={setReason} />
 *   </FormDialog>
 */
export function FormDialog({ title, isChanged, children, cancelLabel, onCancel, ...pair }: FormDialogProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  useUnsaved(isChanged)
  return (
    <PopupDialog width={isTablet ? '65%' : undefined}>
      <DialogTitleBar title={title} />
      <div className={styles.fields}>{children}</div>
      <DialogFooter>
        <ButtonPair
          {...pair}
          cancelLabel={cancelLabel ?? t('cancel')}
          onCancel={onCancel ?? (() => navigation.leave())}
        />
      </DialogFooter>
    </PopupDialog>
  )
}

interface FormDialogProps extends Omit<ButtonPairProps, 'cancelLabel' | 'onCancel'> {
  title: string
  /** Whether something would be lost. */
  isChanged: boolean
  children: ReactNode
  /** "cancel" unless told. */
  cancelLabel?: string
  /** Leaves it unless told. */
  onCancel?(): void
}
