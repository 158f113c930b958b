import type { ReactNode } from 'react'
import { ViewDetailButton } from '../rows/ViewDetailButton'
import styles from './DetailSummary.module.css'

/** What most people want to know of an open thing; the rest is a tap away. */
export const DetailSummary = ({ onViewAll, children }: { onViewAll(): void; children: ReactNode }) => (
  <section className={styles.summary}>
    <ViewDetailButton label="view_more" onView={onViewAll}>
      {children}
    </ViewDetailButton>
  </section>
)
