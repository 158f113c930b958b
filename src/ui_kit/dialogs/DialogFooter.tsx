import type { ReactNode } from 'react'
import styles from './DialogFooter.module.css'

/** Stays in sight while the rest of the page, dialog or sheet scrolls. */
export const DialogFooter = ({ children }: { children: ReactNode }) => (
  <footer className={styles.footer}>{children}</footer>
)
