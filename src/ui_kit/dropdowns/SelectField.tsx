import { Field } from '@base-ui/react/field'
import { ChevronDown } from 'lucide-react'
import boxStyles from '../fields/AppTextField.module.css'
import type { SelectOption } from './SearchableSelectField'
import styles from './SelectField.module.css'

/**
 * A field for choosing one of a few options, with the device's own list. Shows `hint` until an option is chosen. Put
 * the field into a `LabeledField`, which shows its name.
 */
export function SelectField<Id extends number | string>({
  options,
  selectedId,
  hint = '',
  hasError,
  onChange,
  onClear,
}: SelectFieldProps<Id>) {
  const isChosen = options.some(({ id }) => id === selectedId)
  const choose = (value: string) => {
    const option = options.find(({ id }) => `${id}` === value)
    if (option) onChange(option.id)
    else onClear?.()
  }
  return (
    <div className={boxStyles.box} data-error={hasError || undefined}>
      <Field.Control
        className={styles.choice}
        data-empty={!isChosen || undefined}
        aria-invalid={hasError || undefined}
        value={isChosen ? `${selectedId}` : ''}
        onValueChange={choose}
        render={
          <select>
            {(!isChosen || onClear) && (
              <option value="" hidden={!onClear} disabled={!onClear}>
                {hint}
              </option>
            )}
            {options.map(({ id, label }) => (
              <option key={id} value={id}>
                {label}
              </option>
            ))}
          </select>
        }
      />
      <ChevronDown size={20} className={styles.arrow} aria-hidden />
    </div>
  )
}

interface SelectFieldProps<Id> {
  options: readonly SelectOption<Id>[]
  selectedId: NoInfer<Id> | null
  hint?: string
  hasError?: boolean
  onChange(id: NoInfer<Id>): void
  /** Removes the choice. Without `onClear`, people can only change it. */
  onClear?: (() => void) | undefined
}
