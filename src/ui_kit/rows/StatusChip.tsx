import type { CSSProperties } from 'react'
import styles from './StatusChip.module.css'

/** Shows a status. The colour must be dark enough to be read on a light shade of itself. */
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
  /** Has a frame instead of a coloured background, for a second status beside the first one. */
  isFramed?: boolean
}
