import type { ReactNode } from 'react'
import { ButtonPair, type ButtonPairProps } from '../buttons/ButtonPair'
import { useLayout } from '../look/useLayout'
import { navigation } from '../navigator/NavigationService'
import styles from './ConfirmDialog.module.css'
import { DialogFooter } from './DialogFooter'
import { DialogTitleBar } from './DialogTitleBar'
import { PopupDialog } from './PopupDialog'

/** Asks before something is done. True only when the person agreed; going back means no. */
export const askConfirmation = async ({ message, ...dialog }: Question) =>
  (await navigation.show<boolean>((close) => (
    <ConfirmDialog {...dialog} onConfirm={() => close(true)}>
      {message}
    </ConfirmDialog>
  ))) === true

/**
 * A question or a short form with two buttons. The confirm button doesn't close it: that is for `onConfirm`,
 * once what it started has succeeded.
 */
export function ConfirmDialog({ title, isWarning, isWide, children, onCancel, ...pair }: ConfirmDialogProps) {
  const isTablet = useLayout() === 'tablet'
  const cancel = onCancel ?? (() => navigation.back())
  return (
    <PopupDialog width={isWide && isTablet ? '65%' : undefined}>
      <DialogTitleBar title={title} isWarning={isWarning} onClose={cancel} />
      <div className={styles.content}>{children}</div>
      <DialogFooter>
        <ButtonPair {...pair} onCancel={cancel} />
      </DialogFooter>
    </PopupDialog>
  )
}

interface ConfirmDialogProps extends Omit<ButtonPairProps, 'onCancel'> {
  title: string
  isWarning?: boolean
  /** For forms: more room on tablets. */
  isWide?: boolean
  children: ReactNode
  /** Goes back unless told. */
  onCancel?(): void
}

interface Question extends Omit<ConfirmDialogProps, 'children' | 'onConfirm' | 'onCancel'> {
  message: ReactNode
}
