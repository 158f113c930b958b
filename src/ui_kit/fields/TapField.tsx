import { ChevronDown, type LucideIcon, X } from 'lucide-react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import styles from './TapField.module.css'

/** Looks like a field, but nothing is typed in it: a tap is there to choose. */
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
    // The button goes. A second tap would hit the field below it, and open what there is to choose from.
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
  /** What is chosen here, for screen readers. */
  label: string
  /** Empty when nothing is chosen. */
  value: string
  placeholder?: string
  icon?: LucideIcon
  hasError?: boolean
  onTap(): void
  /** Without it the choice can't be taken out. */
  onClear?(): void
}
