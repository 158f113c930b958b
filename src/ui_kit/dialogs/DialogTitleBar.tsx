import { X } from 'lucide-react'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import styles from './DialogTitleBar.module.css'
import { useModalTitleId } from './Modal'

/** The header of a dialog or sheet, and its name. */
export function DialogTitleBar({ title, isWarning = false, onClose }: DialogTitleBarProps) {
  const t = useTexts()
  return (
    <header className={styles.bar}>
      <h2 id={useModalTitleId()} className={styles.title} data-warning={isWarning || undefined}>
        {title}
      </h2>
      {onClose && <IconButton icon={X} label={t('close')} onClick={() => onClose()} />}
    </header>
  )
}

interface DialogTitleBarProps {
  title: string
  /** Red: something ended, or is about to. */
  isWarning?: boolean
  /** Without it there is no close button. */
  onClose?(): void
}
