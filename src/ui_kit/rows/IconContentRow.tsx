import type { ReactNode } from 'react'
import styles from './IconContentRow.module.css'

export function IconContentRow({ icon, children }: { icon: ReactNode; children: ReactNode }) {
  return (
    <div className={styles.row}>
      {icon}
      <div className={styles.content}>{children}</div>
    </div>
  )
}

export function NumberedRow({ number, children }: { number: number; children: ReactNode }) {
  return <IconContentRow icon={<span className={styles.number}>{number}</span>}>{children}</IconContentRow>
}
