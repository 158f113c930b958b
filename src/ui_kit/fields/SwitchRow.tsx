import type { LucideIcon } from 'lucide-react'
import styles from './SwitchRow.module.css'

/** A tap anywhere in the row switches the setting. */
export function SwitchRow({ icon: Icon, label, isOn, onSwitch }: SwitchRowProps) {
  return (
    <label className={styles.row} data-waiting={isOn === null || undefined}>
      <Icon size={24} aria-hidden />
      <span>{label}</span>
      <input
        type="checkbox"
        role="switch"
        aria-checked={isOn === true}
        checked={isOn === true}
        onChange={() => onSwitch(!isOn)}
      />
    </label>
  )
}

interface SwitchRowProps {
  icon: LucideIcon
  label: string
  /**
   * Null while the setting is unknown. The row is invisible then, but keeps its room, so that nothing below it moves.
   */
  isOn: boolean | null
  onSwitch(isOn: boolean): void
}
