import type { ReactNode } from 'react'
import styles from './FormBody.module.css'

/** The fields of a form. They scroll, while everything above and below them stays. */
export const FormBody = ({ children }: { children: ReactNode }) => (
  <div className={styles.body}>{children}</div>
)
