import { useControllerState } from '../../state/hooks'
import { language } from '../texts/LanguageController'
import styles from './Chart.module.css'
import { pointsOf, smoothPath } from './lines'
import { SideScroller } from './SideScroller'

/**
 * Draws columns, side by side or stacked, and lines of percentages over them. Both scales have five steps, so that they
 * share one grid. If the categories need more room than there is, the chart scrolls.
 *
 *   <Chart
 *     label={t('documents')}
 *     interval={scaledAxis(12, 5)}
 *     categories={[{ name: 'T1', columns: [{ label: t('read'), value: 12, color: 'var(--brand)' }] }]}
 *   />
 */
export function Chart({ label, interval, lines = [], isStacked, categoryWidth = 0, ...given }: ChartProps) {
  const { code, translate: t } = useControllerState(language)
  const categories = given.categories.length > 0 ? given.categories : [{ name: t('no_data') }]
  const hasLongNames = categories.length > 1 && categories.some(({ name }) => name.length > 8)
  const percent = new Intl.NumberFormat(code, { style: 'percent' })
  const hasTwoScales = interval !== undefined && lines.length > 0
  return (
    <figure
      className={styles.chart}
      aria-label={label}
      data-two-scales={hasTwoScales || undefined}
      data-long-names={hasLongNames || undefined}
    >
      <div className={styles.scales} aria-hidden>
        {[0, 1, 2, 3, 4, 5].map((step) => (
          <p key={step} style={{ bottom: `${step * 20}%` }}>
            <span>{interval ? step * interval : percent.format(step / 5)}</span>
            {hasTwoScales && <span>{percent.format(step / 5)}</span>}
          </p>
        ))}
      </div>
      <SideScroller label={label}>
        <div className={styles.plot} style={{ minWidth: categories.length * categoryWidth }}>
          <ul>
            {categories.map(({ name, columns = [] }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same name
              <li key={index} data-stacked={isStacked || undefined}>
                {columns.map((column) => (
                  <ColumnMark
                    key={column.label}
                    {...column}
                    label={`${name}, ${column.label}: ${column.value}`}
                    height={`${(column.value / (5 * (interval ?? 1))) * 100}%`}
                  />
                ))}
                <span className={styles.name}>{name}</span>
              </li>
            ))}
          </ul>
          <div className={styles.lines} style={{ insetInline: `${50 / categories.length}%` }}>
            {lines.map((line) => (
              <LineMark
                key={line.label}
                {...line}
                labelOf={(index, value) =>
                  `${categories[index]?.name}, ${line.label}: ${percent.format(value / 100)}`
                }
              />
            ))}
          </div>
        </div>
      </SideScroller>
    </figure>
  )
}

interface ChartProps {
  /** The name for screen readers. */
  label: string
  categories: readonly Category[]
  /** The value of one step: see `scaledAxis`. Not needed for a chart without columns. */
  interval?: number
  lines?: readonly Line[]
  /** Stacks the columns, with the first one at the bottom. */
  isStacked?: boolean
  /** The least width of each category, in pixels. */
  categoryWidth?: number
}

export interface Category {
  readonly name: string
  readonly columns?: readonly Column[]
}

export interface Column {
  readonly label: string
  readonly value: number
  readonly color: string
  onTap?(): void
}

export interface Line {
  readonly label: string
  readonly color: string
  /** In percent, for each category. Null leaves a gap. */
  readonly values: readonly (number | null)[]
  readonly hasMarkers?: boolean
}

function ColumnMark({ label, height, color, onTap }: Omit<Column, 'value'> & { height: string }) {
  const look = { className: styles.column, style: { height, background: color }, 'aria-label': label }
  return onTap ? <button type="button" {...look} onClick={() => onTap()} /> : <span role="img" {...look} />
}

function LineMark({ values, color, hasMarkers = true, labelOf }: LineMarkProps) {
  const points = pointsOf(values)
  return (
    <>
      <svg viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden>
        <path d={smoothPath(points)} style={{ stroke: color }} />
      </svg>
      {hasMarkers &&
        points
          .flat()
          .map(({ index, x, y }) => (
            <span
              key={index}
              role="img"
              className={styles.marker}
              style={{ left: `${x}%`, top: `${y}%`, background: color }}
              aria-label={labelOf(index, values[index] ?? 0)}
            />
          ))}
    </>
  )
}

interface LineMarkProps extends Line {
  labelOf(index: number, value: number): string
}
