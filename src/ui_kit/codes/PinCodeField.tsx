import { OTPField } from '@base-ui/react/otp-field'
import { useEffect, useId, useRef } from 'react'
import { digitsIn } from '../../models/digits'
import { vibrate } from '../../platform/vibrate'
import { useTexts } from '../texts/LanguageController'
import styles from './digits.module.css'

/** A field for a one-time password, which people type, paste, or insert from the message that contains it. */
export function PinCodeField({ code, onChange, onCompleted }: PinCodeFieldProps) {
  const t = useTexts()
  const id = useId()
  const row = useRef<HTMLDivElement>(null)
  /** The box in which a key was pressed, if that box was empty. Null otherwise. */
  const emptyBox = useRef<HTMLInputElement>(null)

  // Callers empty `code` when it was refused. People then type the next code from the first box on.
  useEffect(() => {
    if (!code && row.current?.contains(document.activeElement)) row.current.querySelector('input')?.focus()
  }, [code])

  const change = (next: string) => {
    vibrate()
    onChange(next)
  }
  return (
    <>
      <label className={styles.label} htmlFor={id}>
        {t('otp_code')}
      </label>
      <OTPField.Root
        ref={row}
        id={id}
        className={styles.digits}
        length={length}
        inputMode="numeric"
        validationType="none"
        normalizeValue={digitsIn}
        value={code}
        onValueChange={change}
        onValueComplete={(whole) => onCompleted?.(whole)}
      >
        {Array.from({ length }, (_, index) => (
          <OTPField.Input
            // biome-ignore lint/suspicious/noArrayIndexKey: the boxes differ only in their place
            key={index}
            className={styles.digit}
            // The label above is the name of the first box.
            aria-label={index > 0 ? `${index + 1}/${length}` : undefined}
            // There is no limit, because a code that a keyboard inserts can contain spaces.
            maxLength={undefined}
            onKeyDown={(event) => {
              const { key, currentTarget: box } = event
              emptyBox.current = box.value ? null : box
              // Leaves this key to the browser: it empties the box, and the focus stays there for another digit.
              if (key === 'Backspace' && box.value) event.preventBaseUIHandler()
            }}
            // On-screen keyboards don't tell which key was pressed. If an empty box stays empty, it was Backspace.
            onKeyUp={({ keyCode, currentTarget: box }) => {
              if (keyCode === 229 && box === emptyBox.current && !box.value) box.dispatchEvent(backspace())
            }}
            onInput={(event) => {
              emptyBox.current = null
              // On-screen keyboards send no key. If people type the digit that is there already, the next box still
              // gets the focus.
              if (event.currentTarget.value === code[index]) {
                row.current?.querySelectorAll('input')[index + 1]?.focus()
              }
            }}
          />
        ))}
      </OTPField.Root>
    </>
  )
}

const length = 6

const backspace = () => new KeyboardEvent('keydown', { key: 'Backspace', bubbles: true })

interface PinCodeFieldProps {
  code: string
  onChange(code: string): void
  /**
   * Called after the sixth digit. If the code was refused, empty `code`: this isn't called again after people correct a
   * digit.
   */
  onCompleted?(code: string): void
}
