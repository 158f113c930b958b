import styles from './SegmentSwitch.module.css'

export function SegmentSwitch<Value extends string | number | boolean>({
  label,
  options,
  value,
  onChange,
}: SegmentSwitchProps<Value>) {
  return (
    <fieldset className={styles.switch} aria-label={label}>
      {options.map((option) => (
        <button
          key={`${option.value}`}
          type="button"
          aria-pressed={option.value === value}
          onClick={() => onChange(option.value)}
        >
          {option.label}
        </button>
      ))}
    </fieldset>
  )
}

interface SegmentSwitchProps<Value> {
  /** Tells screen readers what people choose here. */
  label: string
  options: readonly { readonly value: Value; readonly label: string }[]
  value: Value
  onChange(value: Value): void
}
