import { Minus, Plus } from 'lucide-react'
import { useState } from 'react'
import { digitsIn } from '../../models/digits'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import styles from './NumberStepperField.module.css'

/**
 * A field for a whole number from 0 to 999, with buttons that add or subtract 1.
 *
 *   <NumberStepperField label={t('minimum_scale')} unit={t('slot')} value={seats} onChange={setSeats} />
 */
export function NumberStepperField({ label, unit, value, onChange }: NumberStepperFieldProps) {
  const t = useTexts()
  // The typed text, so that "007" stays as it is, and an emptied field stays empty until people leave it.
  const [typed, setTyped] = useState<string | null>(null)
  const isAsTyped = typed !== null && Number(typed) === value
  const type = (text: string) => {
    const digits = digitsIn(text).slice(0, 3)
    setTyped(Number(digits) > 0 ? digits : '')
    onChange(Number(digits))
  }
  const step = (by: 1 | -1) => {
    closeKeyboard()
    setTyped(null)
    onChange(value + by)
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset brings a frame of its own.
    <div role="group" aria-label={label} className={styles.field}>
      <span className={styles.label}>{label}</span>
      <IconButton
        icon={Minus}
        label={t('one_less')}
        look="tinted"
        disabled={value <= 0}
        onClick={() => step(-1)}
      />
      <input
        aria-label={label}
        inputMode="numeric"
        value={isAsTyped ? typed : value}
        onChange={({ target }) => type(target.value)}
        onBlur={() => typed === '' && setTyped(null)}
      />
      <IconButton
        icon={Plus}
        label={t('one_more')}
        look="tinted"
        disabled={value >= 999}
        onClick={() => step(1)}
      />
      <span>{unit}</span>
    </div>
  )
}

interface NumberStepperFieldProps {
  label: string
  /** The word after the number, such as "seats". */
  unit: string
  value: number
  onChange(value: number): void
}
