import { equal } from '../models/equality'
import { PageRequest } from '../models/paging'
import { isCancelled } from '../platform/isCancelled'
import {
  countOf,
  indexOf,
  noPages,
  type Pages,
  type RowId,
  sizeOf,
  successorOf,
  withAnswer,
  withNewRows,
  withRows,
} from './pages'
import { StateController } from './StateController'

/**
 * A list that a service returns page by page. Only the answer to the newest query counts.
 *
 *   readonly documents = this.own(
 *     new PagedList({
 *       load: (page, body: DocumentBodyParams, signal) => this.repository.search(page, body, signal),
 *       idOf: (document) => document.documentId,
 *       keyOf: (body) => `${body.statusDocument}`, // a list for each tab
 *     }),
 *   )
 *
 * Call `load` for a search, `show` for a tap on a tab, `refresh` for a pull and `outOfDate` after a change made
 * elsewhere. The loading methods return true when the rows have come. They never reject: a failure is stored in the
 * status.
 */
export class PagedList<Row, Query = void> extends StateController<PagedListState<Row>> {
  /**
   * The lists that aren't shown at the moment, by their keys. When people return to one of them, it is as they left it.
   */
  readonly #kept = new Map<string, KeptList<Row, Query>>()
  #query: Query | undefined
  /** When the present rows were requested; 0 if they are known to be out of date. */
  #askedAt = 0
  #viewers = 0
  readonly #doneIds = new Set<RowId>()
  /** Whether people have selected a row while the first page was loading. That row then stays selected. */
  #isChosen = false
  #versions = 0
  /** Which method has started the load: see `refresh`, `reload` and `renew`. */
  #way: Way = 'refresh'
  #running: Promise<boolean | undefined> | undefined

  constructor(readonly source: PageSource<Row, Query>) {
    super({
      ...noPages,
      status: 'initial',
      selected: null,
      visits: 0,
      version: 0,
      key: '',
      totals: new Map(),
    })
  }

  /** Loads the first page. If the query is the same as before, the old rows stay until the answer comes. */
  load(query: Query) {
    const changes = this.#isShown(query) ? {} : this.#leaveFor(query)
    this.#query = query
    return this.#begin('refresh', changes)
  }

  /** Shows the list of this query as it was left. If it is older than a minute, it reloads in the background. */
  async show(query: Query) {
    if (!this.#isShown(query)) {
      const kept = this.#kept.get(this.#keyOf(query))
      if (!kept || !this.#isSame(kept.query, query)) return this.load(query)
      void this.#emitAndLoad({ ...this.#leaveFor(query, kept), status: 'ready' })
    }
    return this.#renewOld()
  }

  /**
   * Reloads the first page if it is older than a minute. The other pages are reloaded only if rows were added, removed
   * or moved.
   */
  async renew() {
    // Wait, because the code that has opened the page may call `load` right after this. Then only that call loads the
    // list.
    await null
    return this.state.status !== 'initial' && this.#renewOld()
  }

  /** Tells the list that a view shows it. The view calls the returned function when it closes. */
  watched() {
    this.#viewers++
    if (this.#askedAt === 0 && this.state.status === 'ready') void this.reload()
    return () => {
      this.#viewers--
    }
  }

  /**
   * Marks lists as out of date after a change made elsewhere. A list on the screen reloads at once, the others when
   * they are shown. Until then they keep their rows, but their totals are unknown.
   */
  outOfDate(matches: (query: Query) => boolean = () => true) {
    const totals = new Map(this.state.totals)
    for (const [key, kept] of this.#kept) {
      if (!matches(kept.query)) continue
      kept.askedAt = 0
      totals.delete(key)
    }
    this.emit({ totals })
    const { status } = this.state
    if (status === 'initial' || !matches(this.#query as Query)) return
    this.#askedAt = 0
    // An answer that is still on its way may be older than the change, so load again.
    if (this.#viewers > 0 || status === 'loading') void this.reload()
  }

  /** Loads only the total of a list that is out of date, because the total is shown while another list is open. */
  readonly count = this.latest(async (signal, key: string) => {
    const kept = this.#kept.get(key)
    if (kept?.askedAt !== 0) return
    try {
      const { total } = await this.source.load(new PageRequest({ size: 1 }), kept.query, signal)
      const isKept = !signal.aborted && this.#kept.get(key) === kept
      if (isKept && total !== undefined) this.emit({ totals: new Map(this.state.totals).set(key, total) })
    } catch (error) {
      if (!signal.aborted && !isCancelled(error)) StateController.observer?.failed(this, error)
    }
  })

  /** Starts with a first page that came as part of another answer. If only its total came, the rows are loaded. */
  startWith(page: Page<Row>, query: Query) {
    if (page.rows.length === 0 && page.hasMore) return void this.load(query)
    this.#way = 'refresh'
    void this.#emitAndLoad({ ...this.#leaveFor(query), status: 'ready' })
    this.#askedAt = Date.now()
    this.#receive(withAnswer(this.source, [], [page], 0))
  }

  /** Reloads the list from its top. */
  async refresh() {
    return this.state.status !== 'initial' && this.#begin('refresh')
  }

  /** Reloads all pages that have been loaded. The selected row and the scroll position stay. */
  async reload() {
    const { status } = this.state
    if (status === 'initial') return false
    // A running `refresh` starts again. If a row was selected meanwhile, it stays selected.
    return status === 'loading' && this.#way === 'refresh' ? this.#emitAndLoad({}) : this.#begin('reload')
  }

  /** Loads the next page, also when it has failed before. */
  async loadMore() {
    const { status, hasMore } = this.state
    const canLoad = hasMore && (status === 'ready' || status === 'moreFailed')
    return canLoad && this.#emitAndLoad({ status: 'loadingMore' })
  }

  async retry() {
    const { status } = this.state
    if (status === 'moreFailed') return this.loadMore()
    return status === 'failed' && this.#emitAndLoad({ status: 'loading' })
  }

  /** Removes a row from all lists, or only from those for whose query `isGoneFrom` returns true. */
  remove(id: RowId, isGoneFrom: (query: Query) => boolean = () => true) {
    this.#replace(id, (rows, index, query) => (isGoneFrom(query) ? rows.toSpliced(index, 1) : rows))
  }

  /** Changes a row in all lists. It stays visible even if it no longer `fits` the query. */
  change(id: RowId, change: (row: Row) => Row) {
    this.#replace(id, (rows, index) => {
      const row = rows[index] as Row
      const changed = change(row)
      return changed === row ? rows : rows.with(index, changed)
    })
  }

  #replace(id: RowId, replace: (rows: readonly Row[], index: number, query: Query) => readonly Row[]) {
    const totals = new Map(this.state.totals)
    const replaceIn = (pages: Pages<Row>, key: string, query: Query) => {
      const index = indexOf(this.source, pages.rows, id)
      const after = index < 0 ? pages.rows : replace(pages.rows, index, query)
      if (after === pages.rows) return pages
      const replaced = withRows(this.source, pages, after, query)
      // A list that is out of date has no known total, or a newer one than its rows.
      const total = totals.get(key)
      if (total !== undefined) totals.set(key, total + replaced.total - pages.total)
      return replaced
    }
    for (const [key, kept] of this.#kept) kept.pages = replaceIn(kept.pages, key, kept.query)
    const { rows, selected, key } = this.state
    const pages = replaceIn(this.state, key, this.#query as Query)
    this.emit({ ...pages, totals, selected: successorOf(this.source, rows, selected, pages.rows) })
    const isAsItWas = pages.rows === rows && indexOf(this.source, rows, id) >= 0
    // An answer that is still on its way may contain the old row. So load again.
    if (isLoading(this.state) && !isAsItWas) void this.#emitAndLoad({})
  }

  /** Selects a row. Until people do this, the first row is selected. */
  select(selected: Row) {
    this.#doneIds.delete(this.source.idOf(selected) as RowId)
    this.#isChosen = true
    this.emit({ selected, visits: this.state.visits + 1 })
  }

  /**
   * Called when the person has finished with these rows. When the selected one leaves the list, the next row is
   * selected.
   */
  doneWith(ids: readonly RowId[]) {
    for (const id of ids) this.#doneIds.add(id)
  }

  /**
   * Returns the row that is selected after loading. A selected row that has left the list stays open, because people
   * may still be reading it. But after `doneWith`, the next row is selected.
   */
  #choiceIn(rows: readonly Row[]) {
    const { rows: former, selected } = this.state
    const first = rows[0] ?? null
    if (selected === null) return first
    const id = this.source.idOf(selected)
    const reloaded = rows[indexOf(this.source, rows, id)]
    if (reloaded) return reloaded
    const isDone = this.#doneIds.has(id as RowId)
    return isDone ? (successorOf(this.source, former, selected, rows) ?? first) : selected
  }

  /** Drops the rows and totals of the lists that aren't shown. Call this when the search has changed. */
  forgetOthers() {
    this.#kept.clear()
    this.emit({ totals: new Map([...this.state.totals].filter(([key]) => key === this.state.key)) })
  }

  /** Stores the present list, and returns how the next one begins: with the rows of `next`, or without rows. */
  #leaveFor(query: Query, next?: KeptList<Row, Query>) {
    const { status, key, version, rows, total, hasMore, nextPage } = this.state
    if (rows.length > 0 || status === 'ready') {
      this.#kept.set(key, {
        query: this.#query as Query,
        pages: { rows, total, hasMore, nextPage },
        version,
        askedAt: status === 'loading' || status === 'failed' ? 0 : this.#askedAt,
      })
    }
    const pages = next?.pages ?? noPages
    this.#askedAt = next?.askedAt ?? 0
    this.#query = query
    this.#kept.delete(this.#keyOf(query))
    return { ...pages, version: next?.version ?? 0, key: this.#keyOf(query), selected: pages.rows[0] ?? null }
  }

  async #renewOld() {
    const { status, rows } = this.state
    if (status === 'loading') return this.#running
    if (rows.length === 0) return this.load(this.#query as Query)
    if (status === 'failed' || this.#askedAt === 0) return this.reload()
    return Date.now() - this.#askedAt < aMinute || this.#begin('renew')
  }

  #begin(way: Way, changes: Partial<PagedListState<Row>> = {}) {
    this.#way = way
    this.#isChosen = false
    return this.#emitAndLoad({ ...changes, status: 'loading' })
  }

  /** Changes the state, and loads if its status is then `loading` or `loadingMore`. This cancels the previous load. */
  #emitAndLoad(changes: Partial<PagedListState<Row>>) {
    this.emit(changes)
    this.#running = this.#ask()
    return this.#running
  }

  readonly #ask = this.latest(async (signal) => {
    if (!isLoading(this.state)) return true
    const isFurther = this.state.status === 'loadingMore'
    const way = this.#way
    const query = this.#query as Query
    const size = sizeOf(this.source)
    const load = (page: number) => this.source.load(new PageRequest({ page, size }), query, signal)
    const askedAt = Date.now()
    try {
      const pages = await (isFurther ? this.#loadFurther(load) : this.#loadFromTop(load, way, query))
      if (signal.aborted) return false
      if (!isFurther) this.#askedAt = askedAt
      this.#receive(pages, isFurther || way !== 'refresh')
      return true
    } catch (error) {
      if (signal.aborted || isCancelled(error)) return false
      StateController.observer?.failed(this, error)
      const totals = new Map(this.state.totals)
      // Without rows, the known total belongs to an earlier query.
      if (this.state.rows.length === 0) totals.delete(this.state.key)
      this.emit({ status: isFurther ? 'moreFailed' : 'failed', totals })
      return false
    }
  })

  async #loadFurther(load: LoadPage<Row>) {
    const { rows, nextPage } = this.state
    return withAnswer(this.source, rows, [await load(nextPage)], nextPage)
  }

  /**
   * Loads the first page. `reload` also reloads the other pages, and `renew` only if rows were added, removed or moved.
   */
  async #loadFromTop(load: LoadPage<Row>, way: Way, query: Query) {
    const first = await load(0)
    if (way === 'refresh') return withAnswer(this.source, [], [first], 0)
    const renewed = way === 'renew' ? withNewRows(this.source, this.state, first) : null
    if (renewed) return renewed
    const pageCount = Math.ceil(countOf(this.source, this.state.rows, query) / sizeOf(this.source))
    const others = await Promise.all(Array.from({ length: pageCount - 1 }, (_, index) => load(index + 1)))
    return withAnswer(this.source, [], [first, ...others], 0)
  }

  /** With `stays`, the list keeps its selected row and its scroll position. */
  #receive(pages: Pages<Row>, stays = false) {
    const { key, totals, version, visits, rows } = this.state
    const keepsChoice = stays || this.#isChosen
    // If people have selected a row meanwhile, the list doesn't jump back to its top.
    const keepsPosition = stays || (this.#isChosen && rows.length > 0)
    this.emit({
      ...pages,
      visits: stays ? visits : visits + 1,
      status: 'ready',
      totals: new Map(totals).set(key, pages.total),
      version: keepsPosition ? version : ++this.#versions,
      selected: keepsChoice ? this.#choiceIn(pages.rows) : (pages.rows[0] ?? null),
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

/** Tells a `PagedList` how to load pages, and how to compare rows and queries. */
export interface PageSource<Row, Query> {
  load(page: PageRequest, query: Query, signal: AbortSignal): Promise<Page<Row>>
  /** Identifies a row, also after it has changed. Null for a row without an identity. */
  idOf(row: Row): RowId | null
  /** 20 by default. */
  readonly pageSize?: number
  /** Queries with different keys have lists of their own, such as one for each tab or folder. */
  keyOf?(query: Query): string
  /** Whether both queries have the same rows. By default their contents are compared. */
  isSameQuery?(one: Query, other: Query): boolean
  /**
   * Whether the service would still return a changed row for this query. For example, a document that was read no
   * longer fits a list of unread ones.
   */
  fits?(row: Row, query: Query): boolean
}

export interface Page<Row> {
  readonly rows: readonly Row[]
  /** The number of rows on all pages, if the service tells it. */
  readonly total?: number
  /** Whether more pages follow. By default they do if this page is full. */
  readonly hasMore?: boolean
}

export interface PagedListState<Row> extends Pages<Row> {
  /** `loading` and `failed` are about the first page, `loadingMore` and `moreFailed` about a further one. */
  readonly status: 'initial' | 'loading' | 'loadingMore' | 'ready' | 'failed' | 'moreFailed'
  /** One of `rows`, or a row that was open when it left the list. */
  readonly selected: Row | null
  /**
   * Increases when people ask for the selected row again, by tapping it or by loading the list from its top. Its detail
   * is then renewed.
   */
  readonly visits: number
  /** Changes when the list starts at its top. Otherwise the view keeps its scroll position. */
  readonly version: number
  readonly key: string
  /** The last known total of each list, by its key. */
  readonly totals: ReadonlyMap<string, number>
}

type Way = 'refresh' | 'reload' | 'renew'
type LoadPage<Row> = (page: number) => Promise<Page<Row>>

interface KeptList<Row, Query> {
  readonly query: Query
  pages: Pages<Row>
  readonly version: number
  askedAt: number
}

const aMinute = 60_000

const isLoading = ({ status }: PagedListState<unknown>) => status === 'loading' || status === 'loadingMore'
