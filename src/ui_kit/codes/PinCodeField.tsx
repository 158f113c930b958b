import { OTPField } from '@base-ui/react/otp-field'
import { useId } from 'react'
import { vibrate } from '../../platform/vibrate'
import { useTexts } from '../texts/LanguageController'
import styles from './digits.module.css'

/** A one-time password, typed, pasted or taken from the message that brought it. */
export function PinCodeField({ code, onChange, onCompleted }: PinCodeFieldProps) {
  const t = useTexts()
  const id = useId()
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
        id={id}
        className={styles.digits}
        data-look="pin"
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
          />
        ))}
      </OTPField.Root>
    </>
  )
}

const length = 6

interface PinCodeFieldProps {
  code: string
  onChange(code: string): void
  /** With the sixth digit. */
  onCompleted?(code: string): void
}
