import { ArrowLeft, X } from 'lucide-react'
import type { ReactNode } from 'react'
import { IconButton } from '../buttons/IconButton'
import { navigation } from '../navigator/NavigationService'
import { useTexts } from '../texts/LanguageController'
import styles from './DialogTitleBar.module.css'
import { useModalTitleId } from './Modal'

/** The header of a dialog or sheet, with its title. The × closes the whole dialog, even at a later step. */
export function DialogTitleBar({
  title,
  isWarning,
  hasBack,
  hasClose = true,
  children,
}: DialogTitleBarProps) {
  const t = useTexts()
  return (
    <header className={styles.bar}>
      {hasBack && <IconButton icon={ArrowLeft} label={t('back')} onClick={() => navigation.back()} />}
      <h2 id={useModalTitleId()} className={styles.title} data-warning={isWarning || undefined}>
        {title}
      </h2>
      {children}
      {hasClose && <IconButton icon={X} label={t('close')} onClick={() => navigation.leave()} />}
    </header>
  )
}

interface DialogTitleBarProps {
  title: string
  /** Shows the title in red, as in a `NoticeDialog`. */
  isWarning?: boolean
  /** Shows an arrow that leads back to the previous step. */
  hasBack?: boolean
  hasClose?: boolean
  /** A button before the ×. */
  children?: ReactNode
}
