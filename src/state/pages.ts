import type { Page, PageSource } from './PagedList'

/** The rows of a `PagedList` that have been loaded so far. */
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

/** How many of these rows the service would still return for this query. */
export const countOf = <Row, Query>({ fits }: PageSource<Row, Query>, rows: readonly Row[], query: Query) =>
  fits ? rows.filter((row) => fits(row, query)).length : rows.length

/** The row as it is now. If it is gone, the next one that is still there, or else the one before. */
export function successorOf<Row, Query>(
  source: PageSource<Row, Query>,
  former: readonly Row[],
  row: Row | null,
  rows: readonly Row[],
) {
  const place = row === null ? -1 : former.indexOf(row)
  // A row that had already left the list stays.
  if (row === null || place < 0 || rows.includes(row)) return row
  const candidates = [...former.slice(place), ...former.slice(0, place).reverse()]
  for (const candidate of candidates) {
    const found = rows[indexOf(source, rows, source.idOf(candidate))]
    if (found) return found
  }
  return null
}

/** Replaces the first rows by those of a reloaded first page. Null if rows were added, removed or moved. */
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
 * Adds the pages from `first` on to the rows that are `held`. If they bring no new row, the list ends there. But if
 * they overlap with the held rows, these have only moved down meanwhile, and more may follow.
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

/**
 * Takes over rows that were changed here. When some have left the service's list, the rows behind them have moved up,
 * so the next page begins earlier.
 */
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
