import type { ComponentProps } from 'react'
import styles from './ReadOut.module.css'

/** A text for screen readers only. */
export const ReadOut = (text: Pick<ComponentProps<'span'>, 'children' | 'role'>) => (
  <span {...text} className={styles.text} />
)
