import type { CSSProperties } from 'react'
import styles from './StatusChip.module.css'

/** How something stands, in a colour dark enough to be read on its own light ground. */
export const StatusChip = ({ text, color, isFramed }: StatusChipProps) => (
  <span
    className={styles.chip}
    data-framed={isFramed || undefined}
    style={{ '--color': color } as CSSProperties}
  >
    {text}
  </span>
)

interface StatusChipProps {
  text: string
  color: string
  /** A frame, in place of a ground of its colour: a second mark beside the first one. */
  isFramed?: boolean
}
