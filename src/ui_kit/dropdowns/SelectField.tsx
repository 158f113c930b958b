import { Field } from '@base-ui/react/field'
import { ChevronDown } from 'lucide-react'
import boxStyles from '../fields/AppTextField.module.css'
import type { SelectOption } from './SearchableSelectField'
import styles from './SelectField.module.css'

/** One of a few options, with the list that the device has for that. A `LabeledField` around it gives its name. */
export function SelectField({ options, selectedId, onChange }: SelectFieldProps) {
  return (
    <div className={boxStyles.box}>
      <Field.Control
        className={styles.choice}
        value={selectedId ?? ''}
        onValueChange={(id) => onChange(Number(id))}
        render={
          <select>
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

interface SelectFieldProps {
  options: readonly SelectOption[]
  selectedId: number | null
  onChange(id: number): void
}
