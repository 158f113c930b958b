import type { Page, PageSource } from './PagedList'

/** The rows of a `PagedList` as far as they have come. */
export interface Pages<Row> {
  readonly rows: readonly Row[]
  readonly total: number
  readonly hasMore: boolean
  readonly nextPage: number
}

export const noPages = { rows: [], total: 0, hasMore: false, nextPage: 0 }

export type RowId = string | number

export const sizeOf = <Row, Query>({ pageSize = 20 }: PageSource<Row, Query>) => pageSize

export const indexOf = <Row, Query>(
  { idOf }: PageSource<Row, Query>,
  rows: readonly Row[],
  id: RowId | null,
) => (id === null ? -1 : rows.findIndex((row) => idOf(row) === id))

/** How many of these rows the service still counts when it is asked this question. */
export const countOf = <Row, Query>({ fits }: PageSource<Row, Query>, rows: readonly Row[], query: Query) =>
  fits ? rows.filter((row) => fits(row, query)).length : rows.length

/** The same row as it is now, or the one that has taken its place: the next that is still there, else the one before. */
export function successorOf<Row, Query>(
  source: PageSource<Row, Query>,
  former: readonly Row[],
  row: Row | null,
  rows: readonly Row[],
) {
  const place = row === null ? -1 : former.indexOf(row)
  // What has left the list before stays as it is.
  if (row === null || place < 0 || rows.includes(row)) return row
  const candidates = [...former.slice(place), ...former.slice(0, place).reverse()]
  for (const candidate of candidates) {
    const found = rows[indexOf(source, rows, source.idOf(candidate))]
    if (found) return found
  }
  return null
}

/** The rows with those of a new first page in their places; null when some have come, gone or moved. */
export function withNewRows<Row, Query>(
  { idOf }: PageSource<Row, Query>,
  { rows, total, hasMore, nextPage }: Pages<Row>,
  page: Page<Row> | undefined,
): Pages<Row> | null {
  if (!page || rows.length <= page.rows.length || (page.total ?? total) !== total) return null
  const isSame = page.rows.every((row, index) => idOf(row) !== null && idOf(row) === idOf(rows[index] as Row))
  return isSame ? { rows: [...page.rows, ...rows.slice(page.rows.length)], total, hasMore, nextPage } : null
}

/**
 * Adds what was asked for from page `first` on to the rows that are there. A page behind all of them without a new row is
 * the end; among them it only says that rows have moved down meanwhile.
 */
export function withAnswer<Row, Query>(
  source: PageSource<Row, Query>,
  held: readonly Row[],
  answer: readonly Page<Row>[],
  first: number,
): Pages<Row> {
  const ids = new Set<RowId>()
  const rows = [...held, ...answer.flatMap((page) => page.rows)].filter((row) => {
    const id = source.idOf(row)
    return id === null || (!ids.has(id) && ids.add(id))
  })
  const last = answer.at(-1)
  const size = sizeOf(source)
  const nextPage = first + answer.length
  const isFull = (last?.rows.length ?? 0) >= size && last?.total !== nextPage * size
  const isAmongHeld = first * size < held.length
  const hasMore = (rows.length > held.length || isAmongHeld) && (last?.hasMore ?? isFull)
  return { rows, total: last?.total ?? rows.length, hasMore, nextPage }
}

/** After a change made here: for each row that has left the service's list, those behind it have moved up. */
export function withRows<Row, Query>(
  source: PageSource<Row, Query>,
  pages: Pages<Row>,
  rows: readonly Row[],
  query: Query,
): Pages<Row> {
  const count = countOf(source, rows, query)
  const left = countOf(source, pages.rows, query) - count
  const nextPage = left === 0 ? pages.nextPage : Math.min(pages.nextPage, Math.floor(count / sizeOf(source)))
  return { rows, total: pages.total - left, hasMore: pages.hasMore, nextPage }
}
