import { type ReactNode, useId } from 'react'
import { PrimaryButton } from '../buttons/PrimaryButton'
import { navigation } from '../navigator/NavigationService'
import { useTexts } from '../texts/LanguageController'
import styles from './ConfirmDialog.module.css'
import { DialogFooter } from './DialogFooter'
import { DialogTitleBar } from './DialogTitleBar'
import { PopupDialog } from './PopupDialog'

export const showNotice = (message: string) => navigation.show(() => <NoticeDialog>{message}</NoticeDialog>)

export function NoticeDialog({ title, children, ...button }: NoticeDialogProps) {
  const t = useTexts()
  const noticeId = useId()
  const { buttonLabel = t('accept'), onAccept = () => navigation.leave() } = button
  return (
    <PopupDialog aria-describedby={noticeId}>
      <DialogTitleBar title={title ?? t('notify_lable')} isWarning hasClose={false} />
      <div id={noticeId} className={styles.content}>
        {children}
      </div>
      <DialogFooter>
        <PrimaryButton onClick={() => onAccept()}>{buttonLabel}</PrimaryButton>
      </DialogFooter>
    </PopupDialog>
  )
}

interface NoticeDialogProps {
  /** "notify_lable" by default. */
  title?: string
  children: ReactNode
  /** "accept" by default. */
  buttonLabel?: string
  /** Closes the dialog by default. */
  onAccept?(): void
}
