import type { ReactNode } from 'react'
import styles from './Turned.module.css'

/**
 * Slides a new title or page in from the side to which the person turned. Needs a `key` that changes with the children.
 */
export function Turned({ from, children }: { from?: 'back' | 'forward'; children: ReactNode }) {
  return (
    <div className={styles.turned} data-from={from}>
      {children}
    </div>
  )
}
