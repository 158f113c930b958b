import type { ReactNode } from 'react'
import styles from './FloatingButton.module.css'

/** A button over the end of a list, for an action on several of its rows. While `isResting`, a tap does nothing. */
export function FloatingButton({ label, isResting = false, children, onClick }: FloatingButtonProps) {
  return (
    <button
      type="button"
      className={styles.button}
      title={label}
      aria-label={label}
      aria-disabled={isResting}
      onClick={() => isResting || onClick()}
    >
      {children}
    </button>
  )
}

interface FloatingButtonProps {
  label: string
  isResting?: boolean
  /** A picture. */
  children: ReactNode
  onClick(): void
}
