import { ChevronDown, type LucideIcon, X } from 'lucide-react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import styles from './TapField.module.css'

/** Looks like a field, but people can't type in it. A tap lets them choose something. */
export function TapField({
  label,
  value,
  placeholder = '',
  icon: Icon = ChevronDown,
  ...field
}: TapFieldProps) {
  const t = useTexts()
  const { hasError, onTap, onClear } = field
  const clear = () => {
    // The button disappears. A second tap would hit the field below it, and open the choice.
    ignoreSecondTap()
    onClear?.()
  }
  return (
    <div className={styles.field}>
      <button
        type="button"
        className={styles.button}
        data-error={hasError || undefined}
        aria-label={`${label} ${value || placeholder}`}
        onClick={() => onTap()}
      >
        <span data-empty={!value || undefined}>{value || placeholder}</span>
        <Icon size={20} aria-hidden />
      </button>
      {onClear && value && <IconButton icon={X} label={t('clear_text')} onClick={clear} />}
    </div>
  )
}

export interface TapFieldProps {
  /** Tells screen readers what people choose here. */
  label: string
  /** Empty if nothing is chosen. */
  value: string
  placeholder?: string
  icon?: LucideIcon
  hasError?: boolean
  onTap(): void
  /** Removes the choice. Without `onClear`, people can only change it. */
  onClear?(): void
}
