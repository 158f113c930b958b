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

/** Returns `row` if it is still in the new `rows`, or else the next row that is still there, or else the one before. */
export function successorOf<Row, Query>(
  source: PageSource<Row, Query>,
  former: readonly Row[],
  row: Row | null,
  rows: readonly Row[],
) {
  if (row === null || rows.includes(row)) return row
  const place = former.indexOf(row)
  // The row had left the list before this change. It stays selected.
  if (place < 0) return row
  const candidates = [...former.slice(place), ...former.slice(0, place).reverse()]
  for (const candidate of candidates) {
    const found = rows[indexOf(source, rows, source.idOf(candidate))]
    if (found) return found
  }
  return null
}

/** Replaces the first rows by those of a reloaded first page. Returns null if rows were added, removed or moved. */
export function withNewRows<Row, Query>(
  { idOf }: PageSource<Row, Query>,
  { rows, total, hasMore, nextPage }: Pages<Row>,
  page: Page<Row>,
): Pages<Row> | null {
  const hasSameTotal = (page.total ?? total) === total
  if (!hasSameTotal || page.rows.length >= rows.length) return null
  const isInPlace = (row: Row, index: number) => idOf(row) !== null && idOf(row) === idOf(rows[index] as Row)
  if (!page.rows.every(isInPlace)) return null
  return { rows: [...page.rows, ...rows.slice(page.rows.length)], total, hasMore, nextPage }
}

/**
 * Adds the loaded pages to the rows that are `held`. `first` is the number of the first loaded page. If the pages bring
 * no new rows, the list ends there, because some services repeat a page forever. But if the pages overlap with the held
 * rows, more may follow: the held rows may only have moved down.
 */
export function withAnswer<Row, Query>(
  source: PageSource<Row, Query>,
  held: readonly Row[],
  answer: readonly Page<Row>[],
  first: number,
): Pages<Row> {
  const rows = withoutRepeated(source, [...held, ...answer.flatMap((page) => page.rows)])
  const size = sizeOf(source)
  const nextPage = first + answer.length
  const last = answer.at(-1)
  const isLastFull = (last?.rows.length ?? 0) >= size
  const isExactlyAll = last?.total === nextPage * size
  const promisesMore = last?.hasMore ?? (isLastFull && !isExactlyAll)
  const hasNewRows = rows.length > held.length
  const overlaps = first * size < held.length
  return {
    rows,
    total: last?.total ?? rows.length,
    hasMore: promisesMore && (hasNewRows || overlaps),
    nextPage,
  }
}

function withoutRepeated<Row, Query>({ idOf }: PageSource<Row, Query>, rows: readonly Row[]) {
  const ids = new Set<RowId>()
  return rows.filter((row) => {
    const id = idOf(row)
    if (id === null) return true
    const isNew = !ids.has(id)
    ids.add(id)
    return isNew
  })
}

/**
 * Replaces the rows after a change on this device. If some no longer fit the query, the service has moved the following
 * rows up. Then the next page begins earlier.
 */
export function withRows<Row, Query>(
  source: PageSource<Row, Query>,
  pages: Pages<Row>,
  rows: readonly Row[],
  query: Query,
): Pages<Row> {
  const count = countOf(source, rows, query)
  const gone = countOf(source, pages.rows, query) - count
  const nextPage = gone === 0 ? pages.nextPage : Math.min(pages.nextPage, Math.floor(count / sizeOf(source)))
  return { rows, total: pages.total - gone, hasMore: pages.hasMore, nextPage }
}
