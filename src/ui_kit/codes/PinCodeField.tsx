import { OTPField } from '@base-ui/react/otp-field'
import { useEffect, useId, useRef } from 'react'
import { vibrate } from '../../platform/vibrate'
import { useTexts } from '../texts/LanguageController'
import styles from './digits.module.css'

/** A one-time password, typed, pasted or taken from the message that brought it. */
export function PinCodeField({ code, onChange, onCompleted }: PinCodeFieldProps) {
  const t = useTexts()
  const id = useId()
  const row = useRef<HTMLDivElement>(null)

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
            onInput={(event) => stepOver(event.currentTarget, code[index])}
          />
        ))}
      </OTPField.Root>
    </>
  )
}

const length = 6

/** On-screen keyboards press no key: the same digit typed again changes nothing, but leads on all the same. */
function stepOver(box: HTMLInputElement, digit: string | undefined) {
  const following = box.nextElementSibling
  if (box.value === digit && following instanceof HTMLInputElement) following.focus()
}

interface PinCodeFieldProps {
  code: string
  onChange(code: string): void
  /** With the sixth digit. Empty `code` when it was refused: corrected in place it is not told again. */
  onCompleted?(code: string): void
}
