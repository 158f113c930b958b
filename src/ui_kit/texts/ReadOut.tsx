import type { ComponentProps } from 'react'
import styles from './ReadOut.module.css'

/** Text for screen readers only. Others see the same thing in another way. */
export const ReadOut = (text: Pick<ComponentProps<'span'>, 'children' | 'role'>) => (
  <span {...text} className={styles.text} />
)
