import { type KeyboardEvent, type SyntheticEvent, useRef, useState } from 'react'
import { useTexts } from '../texts/LanguageController'
import styles from './digits.module.css'

/** A code, digit by digit. Each box keeps its place: taking out a digit doesn't move those behind it. */
export function OtpDigitBoxes({ count = 6, onChange }: OtpDigitBoxesProps) {
  const t = useTexts()
  const [digits, setDigits] = useState<readonly string[]>(() => Array(count).fill(''))
  const row = useRef<HTMLFieldSetElement>(null)
  const boxAt = (index: number) => row.current?.querySelectorAll('input')[index]

  const type = (index: number, text: string) => {
    const typed = text.replaceAll(/\D/g, '')
    if (text && !typed) return
    // Two are the digit that stood there and the one that replaces it; more are a whole code.
    const taken = typed.length > 2 ? [...typed] : [typed.slice(-1)]
    const next = digits.toSpliced(index, taken.length, ...taken).slice(0, count)
    setDigits(next)
    onChange(next.join(''))
    if (!typed) return
    const following = boxAt(index + taken.length)
    // After the last digit the keyboard closes.
    if (following) following.focus()
    else boxAt(index)?.blur()
  }
  const goBack = (event: KeyboardEvent, index: number) => {
    if (event.key === 'Backspace' && !digits[index]) boxAt(index - 1)?.focus()
  }

  return (
    <fieldset ref={row} className={styles.digits}>
      <legend className={styles.legend}>{t('otp_code')}</legend>
      {digits.map((digit, index) => (
        <input
          // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
          key={index}
          className={styles.digit}
          aria-label={`${index + 1}/${count}`}
          name={`otp-${index + 1}`}
          inputMode="numeric"
          autoComplete={index === 0 ? 'one-time-code' : 'off'}
          value={digit}
          // Unlike the event for changes it also comes when the same digit is typed again.
          onInput={(event) => type(index, event.currentTarget.value)}
          onKeyUp={(event) => goBack(event, index)}
          onFocus={selectDigit}
          onClick={selectDigit}
        />
      ))}
    </fieldset>
  )
}

/** So that the next digit takes its place. */
const selectDigit = (event: SyntheticEvent<HTMLInputElement>) => event.currentTarget.select()

interface OtpDigitBoxesProps {
  count?: number
  /** Given the digits so far, joined. */
  onChange(code: string): void
}
