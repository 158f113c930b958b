import { Field } from '@base-ui/react/field'
import { Search } from 'lucide-react'
import { type ComponentProps, type KeyboardEvent, useRef } from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { pressedKey } from '../../platform/pressedKey'
import styles from './AppTextField.module.css'
import { ClearButton } from './ClearButton'
import { typing } from './typing'

/**
 * The application's text field. Its hint is its name too, unless a `LabeledField` around it gives one.
 *
 *   <AppTextField hint={t('location')} value={place} onChange={setPlace} maxLength={200} lines={3} />
 *   <AppTextField hint={t('find_org')} value={keyword} onChange={setKeyword} searchIcon="start" />
 */
export function AppTextField({
  value,
  hint,
  lines = 1,
  searchIcon,
  hasError,
  maxLength,
  clean,
  onChange,
  onClear,
  onSubmit,
  ...input
}: AppTextFieldProps) {
  const field = useRef<HTMLInputElement>(null)
  const submit = (event: KeyboardEvent<HTMLInputElement>) => {
    if (pressedKey(event) !== 'Enter') return
    if (searchIcon) closeKeyboard()
    onSubmit?.(value)
  }
  const clear = () => {
    onChange('')
    onClear?.()
  }
  const icon = (
    <Search size={20} className={styles.searchIcon} aria-hidden onClick={() => field.current?.focus()} />
  )
  return (
    <div
      className={styles.box}
      data-error={hasError || undefined}
      data-disabled={input.disabled || undefined}
    >
      {searchIcon === 'start' && icon}
      <Field.Control
        ref={field}
        className={styles.input}
        render={lines > 1 ? <textarea rows={lines} /> : undefined}
        placeholder={hint}
        aria-invalid={hasError || undefined}
        enterKeyHint={searchIcon && 'search'}
        // Or the browser remembers what was typed, and offers it to the next person. It does so for single lines.
        autoComplete={lines > 1 ? undefined : 'off'}
        value={value}
        // The browser would cut before anything is taken out.
        maxLength={clean ? undefined : maxLength}
        {...typing(onChange, clean, clean && maxLength)}
        onKeyDown={(onSubmit || searchIcon) && submit}
        {...input}
      />
      {value && !input.disabled && <ClearButton onClear={clear} />}
      {!value && searchIcon === 'end' && icon}
    </div>
  )
}

interface AppTextFieldProps
  extends Pick<
    ComponentProps<'input'>,
    'autoCapitalize' | 'autoFocus' | 'disabled' | 'inputMode' | 'maxLength' | 'name'
  > {
  value: string
  hint: string
  /** More than one makes it a field for longer texts. */
  lines?: number
  /** At the end it gives way to the button that empties the field. */
  searchIcon?: 'start' | 'end'
  hasError?: boolean
  /** What is left of a text that somebody types or pastes, before `maxLength` cuts it. */
  clean?(text: string): string
  onChange(text: string): void
  /** After the button that empties the field, besides `onChange`. */
  onClear?(): void
  /** The Enter key, or what the on-screen keyboard has in its place. */
  onSubmit?(text: string): void
}
