import type { PageRequest } from '../../../models/paging'
import { type Page, PagedList } from '../../../state/PagedList'

/**
 * Rows of which ten come at a time. None has an identity: somebody who received a document twice stands there
 * twice.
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

/** The same where a service gives all rows at once. */
export function tenOfAll<Row>(loadAll: (signal: AbortSignal) => Promise<readonly Row[]>): LoadPage<Row> {
  let all: readonly Row[] = []
  return async ({ page, size }, signal) => {
    if (page === 0) all = await loadAll(signal)
    return { rows: all.slice(page * size, (page + 1) * size), total: all.length }
  }
}

export type LoadPage<Row> = (page: PageRequest, signal: AbortSignal) => Promise<Page<Row>>
