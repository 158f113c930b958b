import { ArrowUp } from 'lucide-react'
import styles from './ToTopButton.module.css'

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
  /** Set this if the button would cover something at the edge. */
  isCentred?: boolean
  onClick(): void
}
