import type { LucideIcon } from 'lucide-react'
import styles from './OptionRow.module.css'

export function OptionRow({ icon: Icon, label, disabled, onSelect }: OptionRowProps) {
  return (
    <button type="button" className={styles.row} disabled={disabled} onClick={() => onSelect()}>
      <Icon size={26} aria-hidden />
      {label}
    </button>
  )
}

interface OptionRowProps {
  icon: LucideIcon
  label: string
  disabled?: boolean
  onSelect(): void
}
