import { useTexts } from '../texts/LanguageController'
import styles from './DateWheelPicker.module.css'
import { Wheel } from './Wheel'

/** A choice in several steps, with a wheel for each: a province, then one of its districts. */
export function WheelColumns({ options, chosen, onChosen }: WheelColumnsProps) {
  const t = useTexts()
  const columns: WheelOption[][] = []
  for (let level = 0, shown = options; level < depthOf(options); level++) {
    columns.push([...shown])
    shown = shown[chosen[level] ?? 0]?.options ?? []
  }
  return (
    <div className={styles.wheels}>
      {columns.map((column, level) => (
        <Wheel
          // The options of a wheel depend on the choices on the wheels before it. When one of these choices changes,
          // this key replaces the wheel by a new one.
          key={chosen.slice(0, level).join(' ')}
          label={`${t('choose')} ${level + 1}`}
          options={column.map(({ label }, value) => ({ value, label }))}
          value={Math.min(chosen[level] ?? 0, Math.max(0, column.length - 1))}
          onTurned={(value) =>
            onChosen(chosen.map((each, at) => (at < level ? each : at === level ? value : 0)))
          }
        />
      ))}
    </div>
  )
}

interface WheelColumnsProps {
  options: readonly WheelOption[]
  /** The chosen index in each column. */
  chosen: readonly number[]
  onChosen(chosen: readonly number[]): void
}

export interface WheelOption {
  readonly label: string
  readonly options: readonly WheelOption[]
}

/** Returns how many wheels the longest way through the options needs. */
export const depthOf = (options: readonly WheelOption[]): number =>
  1 + Math.max(0, ...options.map((option) => (option.options.length > 0 ? depthOf(option.options) : 0)))
