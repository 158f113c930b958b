import type { ReactNode } from 'react'
import styles from './DialogFooter.module.css'

/** The buttons of a page, dialog or sheet. They stay in sight while the rest scrolls. */
export const DialogFooter = ({ children }: { children: ReactNode }) => (
  <footer className={styles.footer}>{children}</footer>
)
