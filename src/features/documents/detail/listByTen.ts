import type { PageRequest } from '../../../models/paging'
import { type Page, PagedList } from '../../../state/PagedList'

/**
 * A list that loads ten rows at a time. The rows have no identity, because somebody who received a document twice is in
 * the list twice.
 */
export const listByTen = <Row>(load: LoadPage<Row>) =>
  new PagedList<Row>({
    pageSize: 10,
    idOf: () => null,
    async load(page, _, signal) {
      const { rows, total = 0 } = await load(page, signal)
      return { rows, total, hasMore: (page.page + 1) * page.size < total }
    },
  })

/** Splits the rows into pages, for a service that returns all of them at once. */
export function tenOfAll<Row>(loadAll: (signal: AbortSignal) => Promise<readonly Row[]>): LoadPage<Row> {
  let all: readonly Row[] = []
  return async ({ page, size }, signal) => {
    if (page === 0) all = await loadAll(signal)
    return { rows: all.slice(page * size, (page + 1) * size), total: all.length }
  }
}

export type LoadPage<Row> = (page: PageRequest, signal: AbortSignal) => Promise<Page<Row>>
