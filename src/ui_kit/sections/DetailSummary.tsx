import type { ReactNode } from 'react'
import { ViewDetailButton } from '../rows/ViewDetailButton'
import styles from './DetailSummary.module.css'

/** The facts that most people want to know. A button opens the rest. */
export const DetailSummary = ({ onViewAll, children }: { onViewAll(): void; children: ReactNode }) => (
  <section className={styles.summary}>
    <ViewDetailButton label="view_more" onView={onViewAll}>
      {children}
    </ViewDetailButton>
  </section>
)
