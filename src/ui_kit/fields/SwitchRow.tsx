import type { LucideIcon } from 'lucide-react'
import styles from './SwitchRow.module.css'

/** A setting that is on or off. The whole row switches it. */
export function SwitchRow({ icon: Icon, label, isOn, onSwitch }: SwitchRowProps) {
  return (
    <label className={styles.row}>
      <Icon size={24} aria-hidden />
      <span>{label}</span>
      <input
        type="checkbox"
        role="switch"
        aria-checked={isOn}
        checked={isOn}
        onChange={() => onSwitch(!isOn)}
      />
    </label>
  )
}

interface SwitchRowProps {
  icon: LucideIcon
  label: string
  isOn: boolean
  onSwitch(isOn: boolean): void
}
