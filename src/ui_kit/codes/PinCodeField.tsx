import { OTPField } from '@base-ui/react/otp-field'
import { useEffect, useId, useRef } from 'react'
import { digitsIn } from '../../models/digits'
import { vibrate } from '../../platform/vibrate'
import { useTexts } from '../texts/LanguageController'
import styles from './digits.module.css'

/** A one-time password, typed, pasted or taken from the message that brought it. */
export function PinCodeField({ code, onChange, onCompleted }: PinCodeFieldProps) {
  const t = useTexts()
  const id = useId()
  const row = useRef<HTMLDivElement>(null)
  /** The empty box in which a key is down. */
  const emptyBox = useRef<HTMLInputElement>(null)

  // A refused code is taken out: the next one begins in the first box.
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
            // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
            key={index}
            className={styles.digit}
            // The first box has the label.
            aria-label={index > 0 ? `${index + 1}/${length}` : undefined}
            // A code that a keyboard inserts can have blanks in it.
            maxLength={undefined}
            onKeyDown={(event) => {
              const { key, currentTarget: box } = event
              emptyBox.current = box.value ? null : box
              // The browser empties the box, which then is there for another digit.
              if (key === 'Backspace' && box.value) event.preventBaseUIHandler()
            }}
            // The keys of on-screen keyboards have no names. In an empty box only Backspace types nothing.
            onKeyUp={({ keyCode, currentTarget: box }) => {
              if (keyCode === 229 && box === emptyBox.current && !box.value) box.dispatchEvent(backspace())
            }}
            onInput={(event) => {
              emptyBox.current = null
              // On-screen keyboards press no key: the same digit typed again changes nothing, but leads on all the same.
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
  /** With the sixth digit. Empty `code` when it was refused: corrected in place it is not told again. */
  onCompleted?(code: string): void
}
