import { Field } from '@base-ui/react/field'
import { Search } from 'lucide-react'
import { type ComponentProps, type KeyboardEvent, useRef, useState } from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { pressedKey } from '../../platform/pressedKey'
import styles from './AppTextField.module.css'
import { ClearButton } from './ClearButton'
import { typing } from './typing'

/**
 * The application's text field. Its hint is also its name, unless a `LabeledField` around it gives one.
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
  // Some keyboards write accents as characters of their own, and later delete exactly these. So the field keeps them,
  // but `onChange` gets them joined to their letters, or no search would find the text.
  const [typed, setTyped] = useState(value)
  const change = (text: string) => {
    setTyped(text)
    onChange(text.normalize('NFC'))
  }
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
        // The browser must not remember the text and suggest it to the next person. Browsers only remember single
        // lines.
        autoComplete={lines > 1 ? undefined : 'off'}
        value={typed.normalize('NFC') === value ? typed : value}
        // With `maxLength`, the browser would cut the text before `clean` gets it.
        maxLength={clean ? undefined : maxLength}
        {...typing(change, clean, clean && maxLength)}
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
  /** The height in lines. A field with several lines accepts line breaks. */
  lines?: number
  /** With `end`, the clear button replaces the icon when there is text. */
  searchIcon?: 'start' | 'end'
  hasError?: boolean
  /** Removes unwanted characters from typed or pasted text, before `maxLength` cuts it. */
  clean?(text: string): string
  onChange(text: string): void
  /** Called after `onChange` when people press the clear button. */
  onClear?(): void
  /** Called for the Enter key, or for the key that replaces it on an on-screen keyboard. */
  onSubmit?(text: string): void
}
