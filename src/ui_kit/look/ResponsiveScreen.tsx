import type { ReactNode } from 'react'
import styles from './ResponsiveScreen.module.css'

/** Shows no screen in a window that is too narrow for any. They are there again when it widens. */
export function ResponsiveScreen({ children }: { children: ReactNode }) {
  return (
    <>
      <div className={styles.screen}>{children}</div>
      <p className={styles.unsupported}>UI un supported</p>
    </>
  )
}
