import type { ReactNode } from 'react'
import styles from './LabelValueRow.module.css'

/** A label and its value side by side. By default, the label takes three tenths of the width. */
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
  /** The parts of the label. The value always has seven. */
  labelFlex?: number
}
