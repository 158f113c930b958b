import { type ReactNode, useId } from 'react'
import { ButtonPair, type ButtonPairProps } from '../buttons/ButtonPair'
import { navigation } from '../navigator/NavigationService'
import styles from './ConfirmDialog.module.css'
import { DialogFooter } from './DialogFooter'
import { DialogTitleBar } from './DialogTitleBar'
import { PopupDialog } from './PopupDialog'

/** Asks before something is done. Returns true only if the person agreed: leaving the dialog means no. */
export const askConfirmation = async ({ message, ...dialog }: Question) =>
  (await navigation.show<boolean>((close) => (
    <ConfirmDialog {...dialog} onConfirm={() => close(true)}>
      {message}
    </ConfirmDialog>
  ))) === true

/** Asks people to confirm or cancel. For a dialog with input fields, use `FormDialog`. */
export function ConfirmDialog({ title, children, ...pair }: ConfirmDialogProps) {
  const questionId = useId()
  return (
    <PopupDialog aria-describedby={questionId}>
      <DialogTitleBar title={title} />
      <div id={questionId} className={styles.content}>
        {children}
      </div>
      <DialogFooter>
        <ButtonPair {...pair} onCancel={() => navigation.leave()} />
      </DialogFooter>
    </PopupDialog>
  )
}

interface ConfirmDialogProps extends Omit<ButtonPairProps, 'onCancel'> {
  title: string
  children: ReactNode
}

interface Question extends Omit<ConfirmDialogProps, 'children' | 'onConfirm'> {
  message: ReactNode
}
