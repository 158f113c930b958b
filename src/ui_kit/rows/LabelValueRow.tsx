import type { ReactNode } from 'react'
import styles from './LabelValueRow.module.css'

export function LabelValueRow({ label, value, labelFlex = 3 }: LabelValueRowProps) {
  return (
    <div className={styles.row}>
      <div style={{ flex: labelFlex }}>{label}</div>
      <div style={{ flex: 7 }}>{value}</div>
    </div>
  )
}

interface LabelValueRowProps {
  label: ReactNode
  value: ReactNode
  /** The label's share of the width. The share of the value is always 7. */
  labelFlex?: number
}
