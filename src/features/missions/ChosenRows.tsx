import { type ReactNode, useEffect, useRef } from 'react'
import { RemoveButton } from '../../ui_kit/buttons/RemoveButton'
import styles from './ChosenRows.module.css'

/** What is chosen in a field, one below the other, each with the way to take it out again. */
export function ChosenRows<Chosen>({
  chosen,
  marks,
  idOf,
  nameOf,
  onChange,
  children,
}: ChosenRowsProps<Chosen>) {
  const rows = useRef<HTMLOListElement>(null)
  const shownCount = useRef(chosen.length)
  // At the end of the screen nobody would see that a choice was taken.
  useEffect(() => {
    if (chosen.length > shownCount.current) {
      rows.current?.lastElementChild?.scrollIntoView({ block: 'nearest' })
    }
    shownCount.current = chosen.length
  }, [chosen.length])

  if (chosen.length === 0) return null
  return (
    <ol ref={rows} className={styles.rows} data-marks={marks}>
      {chosen.map((each) => (
        <li key={idOf(each)}>
          {children(each)}
          <RemoveButton
            name={nameOf(each)}
            onRemove={() => onChange(chosen.filter((other) => other !== each))}
          />
        </li>
      ))}
    </ol>
  )
}

interface ChosenRowsProps<Chosen> {
  chosen: readonly Chosen[]
  /** What stands before each. */
  marks: 'numbers' | 'dots'
  idOf(each: Chosen): number
  nameOf(each: Chosen): string
  onChange(chosen: readonly Chosen[]): void
  /** Its words in a `div`, which takes the room that there is. */
  children(each: Chosen): ReactNode
}
