import type { ReactNode } from 'react'
import { DialogTitleBar } from '../dialogs/DialogTitleBar'
import { PopupDialog } from '../dialogs/PopupDialog'
import { useLayout } from '../look/useLayout'
import { FormButtons, type FormButtonsProps } from './FormButtons'
import styles from './FormDialog.module.css'

/**
 * A dialog with a form. It stays open, with all its input, until `onConfirm` closes it, and asks before input is lost:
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
export function FormDialog({ title, children, ...buttons }: FormDialogProps) {
  const isTablet = useLayout() === 'tablet'
  return (
    <PopupDialog width={isTablet ? '65%' : undefined}>
      <DialogTitleBar title={title} />
      <div className={styles.fields}>{children}</div>
      <FormButtons {...buttons} />
    </PopupDialog>
  )
}

interface FormDialogProps extends FormButtonsProps {
  title: string
  children: ReactNode
}
