import type { ReactNode } from 'react'
import styles from './ResponsiveScreen.module.css'

/** Shows the application. If the device is too narrow for it, such as a watch, people see only a message instead. */
export function ResponsiveScreen({ children }: { children: ReactNode }) {
  return (
    <>
      <div className={styles.screen}>{children}</div>
      <p className={styles.unsupported}>UI un supported</p>
    </>
  )
}
