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
 * `load` answers a search, `show` a tap on a tab, `refresh` a pull, `outOfDate` a change made elsewhere. What is shown
 * again stands at once as it was, and is asked for behind it. The calls give true when the rows stand. A failure stands
 * in the status: it is nobody's to catch.
 */
export class PagedList<Row, Query = void> extends StateController<PagedListState<Row>> {
  /** The lists that are not shown, as they were left. */
  readonly #kept = new Map<string, KeptList<Row, Query>>()
  #query: Query | undefined
  /** When what stands there was asked for; 0 for what is known to be out of date. */
  #askedAt = 0
  #viewers = 0
  readonly #doneIds = new Set<RowId>()
  /** Since the rows were last asked for from the top: a choice made while they are on their way stays. */
  #isChosen = false
  #versions = 0
  /** How the first page is asked for: see `refresh`, `reload` and `renew`. */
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

  /** Asks from the first page on. The rows stay until the answer comes when the question is the same. */
  load(query: Query) {
    const changes = this.#isShown(query) ? {} : this.#leaveFor(query)
    this.#query = query
    return this.#begin('refresh', changes)
  }

  /** Shows the list of this question as it was left, and asks again behind it when it is older than a minute. */
  async show(query: Query) {
    if (!this.#isShown(query)) {
      const kept = this.#kept.get(this.#keyOf(query))
      if (!kept || !this.#isSame(kept.query, query)) return this.load(query)
      void this.#turn({ ...this.#leaveFor(query, kept), status: 'ready' })
    }
    return this.#renewOld()
  }

  /** Asks again for what is older than a minute. Further pages follow when rows have come or gone. */
  async renew() {
    // Who leads here may have another question.
    await null
    return this.state.status !== 'initial' && this.#renewOld()
  }

  /** A view shows the list, until that calls what comes back. */
  watched() {
    this.#viewers++
    if (this.#askedAt === 0 && this.state.status === 'ready') void this.reload()
    return () => {
      this.#viewers--
    }
  }

  /**
   * What these questions give was changed elsewhere. The list in sight asks again at once, the others when they are
   * shown: until then they stand as they were, but nobody knows their totals.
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
    // An answer on its way may be older than the change.
    if (this.#viewers > 0 || status === 'loading') void this.reload()
  }

  /** Asks how many rows there are now in a list that is out of date, for who tells it while another one is shown. */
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

  /** Begins with a first page that came with something else, or asks for it where only the total did. */
  startWith(page: Page<Row>, query: Query) {
    if (page.rows.length === 0 && page.hasMore) return void this.load(query)
    this.#way = 'refresh'
    void this.#turn({ ...this.#leaveFor(query), status: 'ready' })
    this.#askedAt = Date.now()
    this.#receive(withAnswer(this.source, [], [page], 0))
  }

  /** Begins at the top again. */
  async refresh() {
    return this.state.status !== 'initial' && this.#begin('refresh')
  }

  /** Asks again for all pages that are there. Rows and choice stay, and so does what is in sight. */
  async reload() {
    const { status } = this.state
    if (status === 'initial') return false
    // What is beginning at the top still does, with the choice that was made meanwhile.
    return status === 'loading' && this.#way === 'refresh' ? this.#turn({}) : this.#begin('reload')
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
    this.#replace(id, (rows, index, query) => (isGoneFrom(query) ? rows.toSpliced(index, 1) : rows))
  }

  /** Changes a row wherever it is held. It stays in sight, also when it no longer `fits`. */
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
      totals.set(key, replaced.total)
      return replaced
    }
    for (const [key, kept] of this.#kept) kept.pages = replaceIn(kept.pages, key, kept.query)
    const { rows, selected, key } = this.state
    const pages = replaceIn(this.state, key, this.#query as Query)
    this.emit({ ...pages, totals, selected: successorOf(this.source, rows, selected, pages.rows) })
    const isAsItWas = pages.rows === rows && indexOf(this.source, rows, id) >= 0
    // The answer on its way may be older.
    if (isLoading(this.state) && !isAsItWas) void this.#turn({})
  }

  /** The first row is chosen until another one is. */
  select(selected: Row) {
    this.#doneIds.delete(this.source.idOf(selected) as RowId)
    this.#isChosen = true
    this.emit({ selected, visits: this.state.visits + 1 })
  }

  /** The person is done with these: the one that is chosen gives way to the next as soon as it has left the list. */
  doneWith(ids: readonly RowId[]) {
    for (const id of ids) this.#doneIds.add(id)
  }

  /** What somebody reads stays open, also when it has left the list meanwhile: nothing changes under a finger. */
  #choiceIn(rows: readonly Row[]) {
    const { rows: former, selected } = this.state
    const id = selected && this.source.idOf(selected)
    const same = rows[indexOf(this.source, rows, id)]
    if (same || (selected && !this.#doneIds.has(id as RowId))) return same ?? selected
    return successorOf(this.source, former, selected, rows) ?? rows[0] ?? null
  }

  /** The search has changed: nothing of the lists that aren't shown can be used again, nor their totals. */
  forgetOthers() {
    this.#kept.clear()
    this.emit({ totals: new Map([...this.state.totals].filter(([key]) => key === this.state.key)) })
  }

  /** Keeps the list that is shown, and gives what the next one begins with. */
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
    return this.#turn({ ...changes, status: 'loading' })
  }

  /** Each turn ends the load of the one before. */
  #turn(changes: Partial<PagedListState<Row>>) {
    this.emit(changes)
    this.#running = this.#ask()
    return this.#running
  }

  readonly #ask = this.latest(async (signal) => {
    if (!isLoading(this.state)) return true
    const isFurther = this.state.status === 'loadingMore'
    const held = isFurther ? this.state.rows : []
    const first = isFurther ? this.state.nextPage : 0
    const way = isFurther ? 'further' : this.#way
    const query = this.#query as Query
    const size = sizeOf(this.source)
    const load = (page: number) => this.source.load(new PageRequest({ page, size }), query, signal)
    const askedAt = Date.now()
    try {
      const answer = [await load(first)]
      let pages = way === 'renew' ? withNewRows(this.source, this.state, answer[0]) : null
      if (!pages && (way === 'renew' || way === 'reload')) {
        const others = Math.ceil(countOf(this.source, this.state.rows, query) / size) - 1
        answer.push(...(await Promise.all(Array.from({ length: others }, (_, index) => load(index + 1)))))
      }
      pages ??= withAnswer(this.source, held, answer, first)
      if (signal.aborted) return false
      if (!isFurther) this.#askedAt = askedAt
      this.#receive(pages, way !== 'refresh')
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

  #receive(pages: Pages<Row>, stays = false) {
    const { key, totals, version, visits, rows } = this.state
    // What somebody has tapped meanwhile stays where it is.
    const isInPlace = stays || (this.#isChosen && rows.length > 0)
    this.emit({
      ...pages,
      visits: stays ? visits : visits + 1,
      status: 'ready',
      totals: new Map(totals).set(key, pages.total),
      version: isInPlace ? version : ++this.#versions,
      selected: stays || this.#isChosen ? this.#choiceIn(pages.rows) : (pages.rows[0] ?? null),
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
  /** One of `rows`, or one that was open when it left them. */
  readonly selected: Row | null
  /** Another one each time somebody asks for what is chosen: by a tap on it, or with the rows from the top. */
  readonly visits: number
  /** Another one each time the rows begin anew. */
  readonly version: number
  readonly key: string
  /** The last known total of each list, by its key. */
  readonly totals: ReadonlyMap<string, number>
}

type Way = 'refresh' | 'reload' | 'renew'

interface KeptList<Row, Query> {
  readonly query: Query
  pages: Pages<Row>
  readonly version: number
  askedAt: number
}

const aMinute = 60_000

const isLoading = ({ status }: PagedListState<unknown>) => status === 'loading' || status === 'loadingMore'
