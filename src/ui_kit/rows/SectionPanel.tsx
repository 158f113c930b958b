import type { ReactNode } from 'react'
import styles from './SectionPanel.module.css'

export function SectionPanel({ title, children }: { title: ReactNode; children: ReactNode }) {
  return (
    <section>
      <h2 className={styles.title}>{title}</h2>
      {children}
    </section>
  )
}
