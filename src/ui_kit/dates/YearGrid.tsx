import type { CSSProperties } from 'react'
import styles from './YearGrid.module.css'

/** Lets people choose a year. If there are only a few years, they are in the middle. */
export function YearGrid({
  firstYear,
  lastYear,
  selectedYear,
  markedYear,
  look,
  selectedLook,
  onYearPicked,
}: YearGridProps) {
  const count = lastYear - firstYear + 1
  const blanks = Math.max(0, Math.floor((leastCells - count) / 2))
  const cells = Array.from({ length: Math.max(leastCells, count) }, (_, index) => firstYear - blanks + index)
  return (
    <div ref={showSelected} className={styles.years}>
      {cells.map((year) =>
        year < firstYear ? (
          <span key={year} />
        ) : (
          <button
            key={year}
            type="button"
            className={styles.year}
            style={year === selectedYear ? { ...look, color: undefined, ...selectedLook } : look}
            disabled={year > lastYear}
            aria-pressed={year === selectedYear}
            data-marked={year === markedYear || undefined}
            onClick={() => onYearPicked(year)}
          >
            {year}
          </button>
        ),
      )}
    </div>
  )
}

const leastCells = 18

const showSelected = (years: HTMLElement | null) =>
  years?.querySelector('[aria-pressed=true]')?.scrollIntoView({ block: 'center' })

interface YearGridProps {
  firstYear: number
  lastYear: number
  selectedYear: number
  markedYear: number
  look?: CSSProperties | undefined
  selectedLook?: CSSProperties | undefined
  onYearPicked(year: number): void
}
