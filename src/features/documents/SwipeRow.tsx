import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import styles from './SwipeRow.module.css'

/** Pushed aside, the row uncovers what can be done with it. */
export function SwipeRow({ icon: Icon, label, onAction, children }: SwipeRowProps) {
  return (
    <div className={styles.row}>
      <div className={styles.content}>{children}</div>
      <button type="button" className={styles.action} onClick={() => onAction()}>
        <Icon size={24} aria-hidden />
        {label}
      </button>
    </div>
  )
}

interface SwipeRowProps {
  icon: LucideIcon
  label: string
  onAction(): void
  children: ReactNode
}
