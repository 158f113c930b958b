import type { ComponentProps } from 'react'
import styles from './ReadOut.module.css'

/** For screen readers alone: what others see in another way. */
export const ReadOut = (text: Pick<ComponentProps<'span'>, 'children' | 'role'>) => (
  <span {...text} className={styles.text} />
)
