import { Eye } from 'lucide-react'
import type { ReactNode } from 'react'
import type { TextKey } from '../texts/keys'
import { useTexts } from '../texts/LanguageController'
import styles from './ColumnRows.module.css'

/**
 * A column of a table on tablets. The rows may be in a list that loads page by page:
 *
 *   <ColumnHeads columns={columns} />
 *   <PagedListView list={lines}>
 *     {(line, index) => <ColumnRow columns={columns} row={line} index={index} onOpen={() => open(line)} />}
 *   </PagedListView>
 */
export interface Column<Row> {
  readonly label: TextKey
  /** The column's share of the width, compared with the other columns. */
  readonly parts: number
  readonly isCentred?: boolean
  draw(row: Row, index: number): ReactNode
}

export function ColumnHeads<Row>({ columns, canOpen }: ColumnHeadsProps<Row>) {
  const t = useTexts()
  return (
    <div className={styles.heads} style={{ gridTemplateColumns: widths(columns, canOpen) }}>
      {columns.map(({ label, isCentred }) => (
        <span key={label} data-centred={isCentred || undefined}>
          {t(label)}
        </span>
      ))}
    </div>
  )
}

interface ColumnHeadsProps<Row> {
  columns: readonly Column<Row>[]
  /** Whether a tap on a row opens something. */
  canOpen?: boolean
}

export function ColumnRow<Row>({ columns, row, index, onOpen }: ColumnRowProps<Row>) {
  const Frame = onOpen ? 'button' : 'div'
  return (
    <Frame
      {...(onOpen && { type: 'button', onClick: () => onOpen() })}
      className={styles.row}
      data-odd={index % 2 === 1 || undefined}
      style={{ gridTemplateColumns: widths(columns, Boolean(onOpen)) }}
    >
      {columns.map(({ label, isCentred, draw }) => (
        <span key={label} data-centred={isCentred || undefined}>
          {draw(row, index)}
        </span>
      ))}
      {onOpen && <Eye size={20} className={styles.eye} aria-hidden />}
    </Frame>
  )
}

interface ColumnRowProps<Row> {
  columns: readonly Column<Row>[]
  row: Row
  /** The place of the row in the list, from 0. */
  index: number
  onOpen?(): void
}

const widths = (columns: readonly Column<never>[], canOpen = false) =>
  [...columns.map(({ parts }) => parts), ...(canOpen ? [1] : [])]
    .map((part) => `minmax(0, ${part}fr)`)
    .join(' ')

export const numberColumn: Column<unknown> = {
  label: 'stt_column',
  parts: 1,
  isCentred: true,
  draw: (_, index) => index + 1,
}

/** Shows at most two lines of the title. A tap on the row shows the whole title. */
export const titleCell = (title: string) => <span className={styles.title}>{title}</span>

/** Shortens a text about a document that may be too long for a row. */
export const shortened = (text: string) => (text.length > 150 ? `${text.slice(0, 148)}...` : text)
