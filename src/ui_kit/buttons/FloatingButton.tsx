import type { ReactNode } from 'react'
import styles from './FloatingButton.module.css'

/** A round button over the end of a list, for example to add a new entry. */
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
  /** The icon. */
  children: ReactNode
  onClick(): void
}
