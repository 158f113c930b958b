import { type ReactNode, useEffect, useRef } from 'react'
import { RemoveButton } from '../../ui_kit/buttons/RemoveButton'
import styles from './ChosenRows.module.css'

/** Lists what is chosen in a field. Each row has a button that removes it. */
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
  // Scroll to a new row: below the edge of the screen nobody would notice it.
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
  /** Shown before each row. */
  marks: 'numbers' | 'dots'
  idOf(each: Chosen): number
  nameOf(each: Chosen): string
  onChange(chosen: readonly Chosen[]): void
  /** Draws the content of a row. Put the text into a `div`, which fills the row. */
  children(each: Chosen): ReactNode
}
