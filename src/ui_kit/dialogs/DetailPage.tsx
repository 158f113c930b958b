import type { ReactNode } from 'react'
import { PageTitleBar } from '../navigator/PageTitleBar'
import styles from './DetailPage.module.css'
import { useModalTitleId } from './Modal'

/** What is a page on the phone. On the tablet a dialog holds it, which has a title of its own. */
export function DetailPage({ title, children }: { title: string; children: ReactNode }) {
  // Whatever the layout has become meanwhile.
  if (useModalTitleId() !== undefined) return children
  return (
    <main className={styles.page}>
      <PageTitleBar title={title} />
      {children}
    </main>
  )
}
