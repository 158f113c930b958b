import { useId } from 'react'
import styles from './RadioOptionGroup.module.css'

/**
 * A question with one answer.
 *
 *   <RadioOptionGroup label={t('status')} options={[{ value: 1, label: t('read') }]} value={1} onChange={…} />
 */
export function RadioOptionGroup<Value>({ label, options, value, onChange }: RadioOptionGroupProps<Value>) {
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label}>
      {options.map((option) => (
        <RadioOptionRow
          key={option.label}
          name={name}
          label={option.label}
          isChosen={option.value === value}
          onChoose={() => onChange(option.value)}
        />
      ))}
    </div>
  )
}

interface RadioOptionGroupProps<Value> {
  /** For screen readers: the heading above the rows. */
  label: string
  options: readonly { readonly value: Value; readonly label: string }[]
  value: Value | null
  onChange(value: Value): void
}

function RadioOptionRow({ name, label, isChosen, onChoose }: RadioOptionRowProps) {
  return (
    <label className={styles.row}>
      <input type="radio" name={name} checked={isChosen} onChange={() => onChoose()} />
      {label}
    </label>
  )
}

interface RadioOptionRowProps {
  name: string
  label: string
  isChosen: boolean
  onChoose(): void
}
