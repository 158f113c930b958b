import { ArrowUp } from 'lucide-react'
import styles from './ToTopButton.module.css'

/** Over the end of what scrolls: leads back to where it begins. */
export function ToTopButton({ label, isCentred, onClick }: ToTopButtonProps) {
  return (
    <button
      type="button"
      className={styles.button}
      data-centred={isCentred || undefined}
      aria-label={label}
      onClick={() => onClick()}
    >
      <ArrowUp size={24} aria-hidden />
    </button>
  )
}

interface ToTopButtonProps {
  label: string
  /** Where it would lie over something at the edge. */
  isCentred?: boolean
  onClick(): void
}
