import { type ReactNode, useId } from 'react'
import styles from './RadioOptionGroup.module.css'

/**
 * Shows options. People choose one of them.
 *
 *   <RadioOptionGroup label={t('status')} options={[{ value: 1, label: t('read') }]} value={1} onChange={…} />
 */
export function RadioOptionGroup<Value>({ label, options, value, onChange }: RadioOptionGroupProps<Value>) {
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label}>
      {options.map((option, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two options may have the same label
        <div key={index}>
          <RadioOptionRow
            name={name}
            label={option.label}
            color={option.color}
            isChosen={option.value === value}
            isDisabled={option.isDisabled}
            onChoose={() => onChange(option.value)}
          />
          {option.trailing}
        </div>
      ))}
    </div>
  )
}

interface RadioOptionGroupProps<Value> {
  /** Tells screen readers what people choose here. */
  label: string
  options: readonly RadioOption<Value>[]
  value: Value | null
  onChange(value: Value): void
}

interface RadioOption<Value> {
  readonly value: Value
  readonly label: string
  readonly color?: string | undefined
  readonly isDisabled?: boolean
  /** Another control, below the option. */
  readonly trailing?: ReactNode
}

function RadioOptionRow({ name, label, color, isChosen, isDisabled, onChoose }: RadioOptionRowProps) {
  return (
    <label className={styles.row}>
      <input type="radio" name={name} checked={isChosen} disabled={isDisabled} onChange={() => onChoose()} />
      <span style={{ color }}>{label}</span>
    </label>
  )
}

interface RadioOptionRowProps {
  name: string
  label: string
  color?: string | undefined
  isChosen: boolean
  isDisabled?: boolean | undefined
  onChoose(): void
}
