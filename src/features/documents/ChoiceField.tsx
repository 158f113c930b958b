import { Field } from '@base-ui/react/field'
import { ChevronDown } from 'lucide-react'
import type { SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import boxStyles from '../../ui_kit/fields/AppTextField.module.css'
import styles from './ChoiceField.module.css'

/** One of a few options, with the list that the device has for that. */
export function ChoiceField({ options, selectedId, onChange }: ChoiceFieldProps) {
  return (
    <div className={boxStyles.box}>
      <Field.Control
        className={styles.choice}
        value={selectedId}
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

interface ChoiceFieldProps {
  options: readonly SelectOption[]
  selectedId: number
  onChange(id: number): void
}
