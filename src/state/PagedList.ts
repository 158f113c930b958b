import { equal } from '../models/equality'
import { PageRequest } from '../models/paging'
import { isCancelled } from '../platform/isCancelled'
import { StateController } from './StateController'

/**
 * A list that its service gives in pages. It asks for one page at a time, and only the newest question counts.
 *
 *   readonly documents = this.own(
 *     new PagedList({
 *       load: (page, body: DocumentBodyParams, signal) => this.repository.search(page, body, signal),
 *       idOf: (document) => document.documentId,
 *       keyOf: (body) => `${body.statusDocument}`, // a list for each tab
 *     }),
 *   )
 *
 * `load` answers a search, `show` a tap on a tab; both, like the others that ask, give true when the rows stand.
 * A failure stands in the status: it is nobody's to catch.
 */
export class PagedList<Row, Query = void> extends StateController<PagedListState<Row>> {
  /** The lists that are not shown, as they were left. */
  readonly #kept = new Map<string, { query: Query; state: PagedListState<Row> }>()
  #query: Query | undefined
  #versions = 0

  constructor(readonly source: PageSource<Row, Query>) {
    super({ ...noRows, status: 'initial', selectedIndex: 0, key: '', totals: new Map() })
  }

  /** Asks from the first page on. The rows stay until the answer comes when the question is the same. */
  load(query: Query) {
    if (!this.#isShown(query)) return this.#turnTo(query, 'loading', noRows)
    this.#query = query
    return this.#turn({ status: 'loading' })
  }

  /** Shows the list of this question as it was left, without a request; asks when there is none. */
  show(query: Query) {
    if (this.#isShown(query) && this.state.rows.length > 0) return this.#turn({ status: 'ready' })
    const kept = this.#kept.get(this.#keyOf(query))
    const isAnswer = kept && this.#isSame(kept.query, query)
    return isAnswer ? this.#turnTo(query, 'ready', kept.state) : this.load(query)
  }

  async refresh() {
    return this.state.status !== 'initial' && this.#turn({ status: 'loading' })
  }

  async loadMore() {
    return this.state.status === 'ready' && this.state.hasMore && this.#turn({ status: 'loadingMore' })
  }

  /** Asks for the page that failed. */
  async retry() {
    if (this.state.status === 'moreFailed') return this.#turn({ status: 'loadingMore' })
    return this.state.status === 'failed' && this.#turn({ status: 'loading' })
  }

  /** Takes out a row that its service no longer has in this list. */
  remove(id: RowId) {
    const indexIn = ({ rows }: Pages<Row>) => rows.findIndex((row) => this.source.idOf(row) === id)
    for (const [key, { state }] of this.#kept) if (indexIn(state) >= 0) this.#kept.delete(key)
    const index = indexIn(this.state)
    if (index >= 0) this.#removeAt(index)
    // The answer on its way may be older than the removal.
    if (isLoading(this.state)) void this.#turn({})
  }

  /** Changes a row in place, wherever it is held. */
  change(id: RowId, change: (row: Row) => Row) {
    const isIt = (row: Row) => this.source.idOf(row) === id
    const changedIn = ({ rows }: Pages<Row>) =>
      rows.some(isIt) ? rows.map((row) => (isIt(row) ? change(row) : row)) : rows
    for (const kept of this.#kept.values()) kept.state = { ...kept.state, rows: changedIn(kept.state) }
    this.emit({ rows: changedIn(this.state) })
    if (this.state.status === 'loading') void this.#turn({})
  }

  select(selectedIndex: number) {
    this.emit({ selectedIndex })
  }

  /** These lists, unless shown now, ask anew when they are shown next. */
  forget(matches: (query: Query) => boolean) {
    for (const [key, kept] of this.#kept) if (matches(kept.query)) this.#kept.delete(key)
  }

  #turnTo(query: Query, status: 'loading' | 'ready', pages: Pages<Row>) {
    const { state } = this
    const key = this.#keyOf(query)
    if (state.rows.length > 0) this.#kept.set(state.key, { query: this.#query as Query, state })
    this.#kept.delete(key)
    this.#query = query
    const { rows, total, hasMore, nextPage, version } = pages
    return this.#turn({ rows, total, hasMore, nextPage, version, status, key, selectedIndex: 0 })
  }

  /** All changes of what is shown come through here, so that each ends the load of the one before. */
  readonly #turn = this.latest(async (signal, changes: Partial<PagedListState<Row>>) => {
    this.emit(changes)
    if (!isLoading(this.state)) return true
    const isFurther = this.state.status === 'loadingMore'
    const request = new PageRequest({ page: isFurther ? this.state.nextPage : 0, size: this.#size })
    try {
      const page = await this.source.load(request, this.#query as Query, signal)
      if (signal.aborted) return false
      this.#receive(page, request.page, isFurther)
      return true
    } catch (error) {
      if (signal.aborted || isCancelled(error)) return false
      StateController.observer?.failed(this, error)
      this.emit({ status: isFurther ? 'moreFailed' : 'failed' })
      return false
    }
  })

  #receive(page: Page<Row>, number: number, isFurther: boolean) {
    const held = isFurther ? this.state.rows : []
    const ids = new Set(held.map((row) => this.source.idOf(row)))
    const isNew = (row: Row) => {
      const id = this.source.idOf(row)
      return id === null || (!ids.has(id) && ids.add(id))
    }
    const rows = [...held, ...page.rows.filter(isNew)]
    const total = page.total ?? rows.length
    this.emit({
      status: 'ready',
      rows,
      total,
      totals: new Map(this.state.totals).set(this.state.key, total),
      hasMore: page.hasMore ?? page.rows.length >= this.#size,
      nextPage: number + 1,
      version: isFurther ? this.state.version : ++this.#versions,
      selectedIndex: isFurther ? this.state.selectedIndex : 0,
    })
  }

  #removeAt(index: number) {
    const { selectedIndex, key, totals, nextPage } = this.state
    const rows = this.state.rows.toSpliced(index, 1)
    const total = this.state.total - 1
    const isSelectionBehind = index < selectedIndex || selectedIndex === rows.length
    this.emit({
      rows,
      total,
      totals: new Map(totals).set(key, total),
      selectedIndex: isSelectionBehind ? Math.max(0, selectedIndex - 1) : selectedIndex,
      // The service's pages have moved up: the row after the last one now stands in an earlier page.
      nextPage: Math.min(nextPage, Math.floor(rows.length / this.#size)),
    })
  }

  get #size() {
    return this.source.pageSize ?? 20
  }

  #keyOf(query: Query) {
    return this.source.keyOf?.(query) ?? ''
  }

  #isShown(query: Query) {
    const { status, key } = this.state
    return status !== 'initial' && key === this.#keyOf(query) && this.#isSame(this.#query as Query, query)
  }

  #isSame(one: Query, other: Query) {
    return (this.source.isSameQuery ?? equal)(one, other)
  }
}

/** Where the pages come from, and how its rows and questions are told apart. */
export interface PageSource<Row, Query> {
  load(page: PageRequest, query: Query, signal: AbortSignal): Promise<Page<Row>>
  /** What stays the same when a row changes; null for a row without an identity. */
  idOf(row: Row): RowId | null
  /** 20 unless told otherwise. */
  readonly pageSize?: number
  /** Questions with different keys have lists of their own, kept side by side: a tab, a folder. */
  keyOf?(query: Query): string
  /** Whether rows found for one question also answer the other; by content unless told otherwise. */
  isSameQuery?(one: Query, other: Query): boolean
}

export interface Page<Row> {
  readonly rows: readonly Row[]
  /** Of all pages, when the service tells it. */
  readonly total?: number
  /** A full page has another one behind it, unless the service knows better. */
  readonly hasMore?: boolean
}

export interface PagedListState<Row> extends Pages<Row> {
  /** `loading` and `failed` speak of the first page, `loadingMore` and `moreFailed` of a further one. */
  readonly status: 'initial' | 'loading' | 'loadingMore' | 'ready' | 'failed' | 'moreFailed'
  readonly key: string
  readonly selectedIndex: number
  /** The last known total of each list, by its key. */
  readonly totals: ReadonlyMap<string, number>
}

interface Pages<Row> {
  readonly rows: readonly Row[]
  readonly total: number
  readonly hasMore: boolean
  readonly nextPage: number
  /** Another one each time the rows begin anew. */
  readonly version: number
}

type RowId = string | number

const noRows = { rows: [], total: 0, hasMore: false, nextPage: 0, version: 0 }

const isLoading = ({ status }: PagedListState<unknown>) => status === 'loading' || status === 'loadingMore'
