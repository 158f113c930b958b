import type { ReactNode } from 'react'
import styles from './ResponsiveScreen.module.css'

/** A device that is too narrow for any screen, such as a watch, shows only a message. */
export function ResponsiveScreen({ children }: { children: ReactNode }) {
  return (
    <>
      <div className={styles.screen}>{children}</div>
      <p className={styles.unsupported}>UI un supported</p>
    </>
  )
}
