import { equal } from '../models/equality'
import { PageRequest } from '../models/paging'
import { isCancelled } from '../platform/isCancelled'
import { countOf, indexOf, noPages, type Pages, type RowId, sizeOf, withAnswer, withRows } from './pages'
import { StateController } from './StateController'

/**
 * A list that its service gives in pages. Only the newest question counts.
 *
 *   readonly documents = this.own(
 *     new PagedList({
 *       load: (page, body: DocumentBodyParams, signal) => this.repository.search(page, body, signal),
 *       idOf: (document) => document.documentId,
 *       keyOf: (body) => `${body.statusDocument}`, // a list for each tab
 *     }),
 *   )
 *
 * `load` answers a search, `show` a tap on a tab, `refresh` a pull, `reload` a change made elsewhere. They give true
 * when the rows stand. A failure stands in the status: it is nobody's to catch.
 */
export class PagedList<Row, Query = void> extends StateController<PagedListState<Row>> {
  /** The lists that are not shown, as they were left. */
  readonly #kept = new Map<string, KeptList<Row, Query>>()
  #query: Query | undefined
  #versions = 0
  /** Whether the load from the first page on leaves in sight what is in sight. */
  #isReload = false
  #running: Promise<boolean | undefined> | undefined

  constructor(readonly source: PageSource<Row, Query>) {
    super({ ...noPages, status: 'initial', selected: null, version: 0, key: '', totals: new Map() })
  }

  /** Asks from the first page on. The rows stay until the answer comes when the question is the same. */
  load(query: Query) {
    const changes = this.#isShown(query) ? {} : this.#leaveFor(query)
    this.#query = query
    return this.#begin(false, changes)
  }

  /** Shows the list of this question as it was left. Asks when there is none, or when it may be out of date. */
  async show(query: Query) {
    if (this.#isShown(query)) {
      const { status, rows } = this.state
      if (status === 'loading') return this.#running
      return status === 'failed' || rows.length === 0 ? this.load(query) : true
    }
    const kept = this.#kept.get(this.#keyOf(query))
    if (!kept || !this.#isSame(kept.query, query)) return this.load(query)
    const changes = this.#leaveFor(query, kept)
    return kept.isCurrent ? this.#turn({ ...changes, status: 'ready' }) : this.#begin(true, changes)
  }

  /** Begins with a first page that came with something else. */
  startWith(page: Page<Row>, query: Query) {
    this.#isReload = false
    void this.#turn({ ...this.#leaveFor(query), status: 'ready' })
    this.#receive([page], 0, [])
  }

  /** Begins at the top again. */
  async refresh() {
    return this.state.status !== 'initial' && this.#begin(false)
  }

  /** Asks again for all pages that are there. Rows and choice stay, and so does what is in sight. */
  async reload() {
    return this.state.status !== 'initial' && this.#begin(true)
  }

  /** Asks for the next page, also for one that failed. */
  async loadMore() {
    const { status, hasMore } = this.state
    return hasMore && (status === 'ready' || status === 'moreFailed') && this.#turn({ status: 'loadingMore' })
  }

  /** Asks for what failed. */
  async retry() {
    const { status } = this.state
    if (status === 'moreFailed') return this.loadMore()
    return status === 'failed' && this.#turn({ status: 'loading' })
  }

  /** Takes out a row that its service no longer has in these lists: in all of them, unless told in which. */
  remove(id: RowId, isGoneFrom: (query: Query) => boolean = () => true) {
    for (const [key, { query, pages }] of this.#kept) {
      if (indexOf(this.source, pages.rows, id) >= 0 && isGoneFrom(query)) this.#kept.delete(key)
    }
    const { rows, selected, key, totals } = this.state
    const index = indexOf(this.source, rows, id)
    if (index >= 0 && isGoneFrom(this.#query as Query)) {
      const pages = withRows(this.source, this.state, rows.toSpliced(index, 1), this.#query as Query)
      const next = pages.rows[index] ?? pages.rows.at(-1) ?? null
      this.emit({
        ...pages,
        totals: new Map(totals).set(key, pages.total),
        selected: selected === rows[index] ? next : selected,
      })
    }
    this.#askAnew()
  }

  /** Changes a row wherever it is held. It stays in sight, also when it no longer `fits`. */
  change(id: RowId, change: (row: Row) => Row) {
    const totals = new Map(this.state.totals)
    const changeIn = (pages: Pages<Row>, key: string, query: Query) => {
      const index = indexOf(this.source, pages.rows, id)
      const row = pages.rows[index]
      if (!row) return pages
      const changed = withRows(this.source, pages, pages.rows.with(index, change(row)), query)
      totals.set(key, changed.total)
      return changed
    }
    for (const [key, kept] of this.#kept) kept.pages = changeIn(kept.pages, key, kept.query)
    const { rows, selected, key } = this.state
    const pages = changeIn(this.state, key, this.#query as Query)
    this.emit({ ...pages, totals, selected: pages.rows[rows.indexOf(selected as Row)] ?? null })
    this.#askAnew()
  }

  /** The first row is chosen until another one is. */
  select(selected: Row) {
    this.emit({ selected })
  }

  /** These lists, unless shown now, ask anew when they are shown next. */
  forget(matches: (query: Query) => boolean) {
    for (const [key, kept] of this.#kept) if (matches(kept.query)) this.#kept.delete(key)
  }

  /** All lists but the one that is shown. Until they have asked anew, nobody knows their totals. */
  forgetOthers() {
    this.#kept.clear()
    this.emit({ totals: new Map([...this.state.totals].filter(([key]) => key === this.state.key)) })
  }

  /** Keeps the list that is shown, and gives what the next one begins with. */
  #leaveFor(query: Query, next?: KeptList<Row, Query>) {
    const { status, key, version, rows, total, hasMore, nextPage } = this.state
    if (rows.length > 0) {
      this.#kept.set(key, {
        query: this.#query as Query,
        pages: { rows, total, hasMore, nextPage },
        version,
        isCurrent: status !== 'loading' && status !== 'failed',
      })
    }
    const pages = next?.pages ?? noPages
    this.#query = query
    this.#kept.delete(this.#keyOf(query))
    return { ...pages, version: next?.version ?? 0, key: this.#keyOf(query), selected: pages.rows[0] ?? null }
  }

  #begin(isReload: boolean, changes: Partial<PagedListState<Row>> = {}) {
    this.#isReload = isReload
    return this.#turn({ ...changes, status: 'loading' })
  }

  /** Each turn ends the load of the one before. */
  #turn(changes: Partial<PagedListState<Row>>) {
    this.emit(changes)
    this.#running = this.#ask()
    return this.#running
  }

  /** The answer on its way may be older than what was just changed. */
  #askAnew() {
    if (isLoading(this.state)) void this.#turn({})
  }

  readonly #ask = this.latest(async (signal) => {
    if (!isLoading(this.state)) return true
    const isFurther = this.state.status === 'loadingMore'
    const held = isFurther ? this.state.rows : []
    const first = isFurther ? this.state.nextPage : 0
    const query = this.#query as Query
    const size = sizeOf(this.source)
    const load = (page: number) => this.source.load(new PageRequest({ page, size }), query, signal)
    try {
      const answer = [await load(first)]
      if (!isFurther && this.#isReload) {
        const others = Math.ceil(countOf(this.source, this.state.rows, query) / size) - 1
        answer.push(...(await Promise.all(Array.from({ length: others }, (_, index) => load(index + 1)))))
      }
      if (signal.aborted) return false
      this.#receive(answer, first, held)
      return true
    } catch (error) {
      if (signal.aborted || isCancelled(error)) return false
      StateController.observer?.failed(this, error)
      const totals = new Map(this.state.totals)
      // What it says of an earlier question.
      if (this.state.rows.length === 0) totals.delete(this.state.key)
      this.emit({ status: isFurther ? 'moreFailed' : 'failed', totals })
      return false
    }
  })

  #receive(answer: readonly Page<Row>[], first: number, held: readonly Row[]) {
    const { key, totals, selected, version } = this.state
    const pages = withAnswer(this.source, held, answer, first)
    const isFurther = held.length > 0
    const stays = isFurther || this.#isReload
    const chosen = selected && stays ? indexOf(this.source, pages.rows, this.source.idOf(selected)) : 0
    this.emit({
      ...pages,
      status: 'ready',
      totals: new Map(totals).set(key, pages.total),
      version: stays ? version : ++this.#versions,
      selected: isFurther ? selected : (pages.rows[Math.max(0, chosen)] ?? null),
    })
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
  /** Whether the service would still give a changed row: one that was read is no longer among the unread. */
  fits?(row: Row, query: Query): boolean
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
  /** One of `rows`. */
  readonly selected: Row | null
  /** Another one each time the rows begin anew. */
  readonly version: number
  readonly key: string
  /** The last known total of each list, by its key. */
  readonly totals: ReadonlyMap<string, number>
}

interface KeptList<Row, Query> {
  readonly query: Query
  pages: Pages<Row>
  readonly version: number
  readonly isCurrent: boolean
}

const isLoading = ({ status }: PagedListState<unknown>) => status === 'loading' || status === 'loadingMore'
