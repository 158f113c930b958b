import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { LateAnswer } from './LateAnswer'
import { PagedList } from './PagedList'
import { StateController } from './StateController'

interface Row {
  readonly id: number
  readonly isRead?: boolean
}

interface Search {
  readonly tab: string
  readonly keyword?: string
}

/** Answers with what it holds at the moment of the request; each answer waits for `gate`, if there is one. */
class Service {
  readonly tabs: Record<string, Row[]> = { inbox: rowsFrom(1, 45), skipped: rowsFrom(101, 20), empty: [] }
  readonly asked: string[] = []
  gate: LateAnswer<void> | null = null
  isDown = false

  async load({ page, size }: { page: number; size: number }, { tab, keyword = '' }: Search) {
    this.asked.push(`${tab}${keyword && ` "${keyword}"`} ${page}`)
    const rows = this.tabs[tab] ?? []
    const answer = { rows: rows.slice(page * size, (page + 1) * size), total: rows.length }
    const { isDown } = this
    await this.gate?.promise
    if (isDown) throw new Error('out of order')
    return answer
  }

  /** The next answers wait until the returned function is called. */
  hold() {
    const gate = new LateAnswer<void>()
    this.gate = gate
    return () => {
      this.gate = null
      gate.resolve()
    }
  }
}

const rowsFrom = (first: number, count: number): Row[] =>
  Array.from({ length: count }, (_, index) => ({ id: first + index }))

let service: Service
let list: PagedList<Row, Search>
const ids = () => list.state.rows.map(({ id }) => id)
const upTo = (count: number) => rowsFrom(1, count).map(({ id }) => id)

beforeEach(() => {
  service = new Service()
  list = new PagedList({
    load: (page, search: Search) => service.load(page, search),
    idOf: (row) => row.id,
    keyOf: (search) => search.tab,
  })
})

afterEach(() => {
  StateController.observer = null
})

describe('paging', () => {
  it('goes from page to page until one is not full', async () => {
    expect(list.state.status).toBe('initial')
    expect(await list.load({ tab: 'inbox' })).toBe(true)
    expect(list.state).toMatchObject({ status: 'ready', total: 45, hasMore: true })
    await list.loadMore()
    await list.loadMore()
    expect(ids()).toEqual(upTo(45))
    expect(list.state.hasMore).toBe(false)
    expect(await list.loadMore()).toBe(false)
    expect(service.asked).toEqual(['inbox 0', 'inbox 1', 'inbox 2'])
  })

  it('asks once behind a last page that is full, unless the service tells the end', async () => {
    await list.load({ tab: 'skipped' })
    await list.loadMore()
    expect(await list.loadMore()).toBe(false)
    expect(list.state).toMatchObject({ total: 20, hasMore: false })
    expect(service.asked).toEqual(['skipped 0', 'skipped 1'])

    const telling = new PagedList({
      load: async () => ({ rows: rowsFrom(1, 10), hasMore: false }),
      idOf: (row: Row) => row.id,
      pageSize: 10,
    })
    await telling.load()
    expect(telling.state).toMatchObject({ total: 10, hasMore: false })
  })

  it('loads one page at a time', async () => {
    await list.load({ tab: 'inbox' })
    const answer = service.hold()
    const first = list.loadMore()
    expect(list.state.status).toBe('loadingMore')
    expect(await list.loadMore()).toBe(false)
    answer()
    await first
    expect(ids()).toEqual(upTo(40))
    expect(service.asked).toEqual(['inbox 0', 'inbox 1'])
  })

  it('keeps the rows while it refreshes, and goes on behind the first page', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    list.select(3)
    service.tabs.inbox?.unshift({ id: 99 })
    const { version } = list.state
    const answer = service.hold()
    const refreshed = list.refresh()
    expect(list.state).toMatchObject({ status: 'loading', total: 45 })
    expect(ids()).toEqual(upTo(40))
    answer()
    await refreshed
    expect(ids()).toEqual([99, ...upTo(19)])
    expect(list.state.selectedIndex).toBe(0)
    expect(list.state.version).not.toBe(version)
    await list.loadMore()
    expect(service.asked.at(-1)).toBe('inbox 1')
  })

  it('does not add a row that is there already, and still gets on', async () => {
    await list.load({ tab: 'inbox' })
    service.tabs.inbox?.unshift({ id: 98 }, { id: 99 })
    service.tabs.inbox?.push({ id: 45 })
    await list.loadMore()
    await list.loadMore()
    expect(ids()).toEqual(upTo(45))
    expect(service.asked).toEqual(['inbox 0', 'inbox 1', 'inbox 2'])
  })

  it('adds every row that has no identity', async () => {
    const plain = new PagedList({
      load: async () => ({ rows: ['same', 'same'] }),
      idOf: () => null,
      pageSize: 2,
    })
    await plain.load()
    await plain.loadMore()
    expect(plain.state.rows).toHaveLength(4)
  })
})

describe('several lists', () => {
  it('drops the late answer of a list that was left', async () => {
    const answerInbox = service.hold()
    const inbox = list.load({ tab: 'inbox' })
    service.gate = null
    await list.load({ tab: 'skipped' })
    answerInbox()
    expect(await inbox).toBeFalsy()
    expect(list.state).toMatchObject({ key: 'skipped', total: 20 })
    expect(ids()[0]).toBe(101)
  })

  it('never shows the rows of one under the other, nor those of another search', async () => {
    await list.load({ tab: 'inbox' })
    service.hold()
    void list.load({ tab: 'inbox', keyword: 'a' })
    expect(list.state).toMatchObject({ status: 'loading', rows: [], total: 0 })
    void list.show({ tab: 'skipped' })
    expect(list.state).toMatchObject({ status: 'loading', rows: [], key: 'skipped' })
  })

  it('shows one again as it was left, without a request, and goes on where it ended', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    const { rows, version } = list.state
    await list.show({ tab: 'skipped' })
    expect(list.state.version).not.toBe(version)
    service.asked.length = 0
    list.change(101, (row) => ({ ...row, isRead: true }))
    void list.show({ tab: 'inbox' })
    // The view knows them again by that, and where it had scrolled to.
    expect(list.state.rows).toBe(rows)
    expect(ids()).toEqual(upTo(40))
    expect(list.state).toMatchObject({ status: 'ready', total: 45, version })
    expect(list.state.totals).toEqual(new Map(Object.entries({ inbox: 45, skipped: 20 })))
    expect(service.asked).toEqual([])
    await list.loadMore()
    expect(service.asked).toEqual(['inbox 2'])
  })

  it('asks when the kept list answers another question, was empty, or is to be searched', async () => {
    await list.load({ tab: 'inbox' })
    await list.show({ tab: 'empty' })
    await list.show({ tab: 'inbox', keyword: 'a' })
    await list.show({ tab: 'empty' })
    await list.load({ tab: 'inbox', keyword: 'a' })
    expect(service.asked).toEqual(['inbox 0', 'empty 0', 'inbox "a" 0', 'empty 0', 'inbox "a" 0'])
  })

  it('compares questions as it is told to', async () => {
    const careful = new PagedList({
      load: (page, search: Search) => service.load(page, search),
      idOf: (row) => row.id,
      isSameQuery: (one, other) => one.tab === other.tab,
    })
    await careful.load({ tab: 'inbox' })
    void careful.load({ tab: 'inbox', keyword: 'a' })
    expect(careful.state.rows).toHaveLength(20)
    expect(service.asked).toEqual(['inbox 0', 'inbox "a" 0'])
  })

  it('forgets the lists that it is told to', async () => {
    await list.load({ tab: 'skipped' })
    await list.show({ tab: 'inbox' })
    list.forget(({ tab }) => tab === 'skipped')
    await list.show({ tab: 'skipped' })
    expect(service.asked).toEqual(['skipped 0', 'inbox 0', 'skipped 0'])
  })
})

describe('a removed row', () => {
  it('leaves no gap: the next load starts at the page in which the rows now end', async () => {
    await list.load({ tab: 'inbox' })
    service.tabs.inbox?.splice(4, 1)
    list.remove(5)
    expect(list.state).toMatchObject({ total: 44 })
    expect(list.state.totals.get('inbox')).toBe(44)
    await list.loadMore()
    expect(ids()).toEqual(upTo(21).filter((id) => id !== 5))
    await list.loadMore()
    await list.loadMore()
    expect(ids()).toEqual(upTo(45).filter((id) => id !== 5))
    expect(service.asked).toEqual(['inbox 0', 'inbox 0', 'inbox 1', 'inbox 2'])
  })

  it('does not come back with an answer that was on its way', async () => {
    await list.load({ tab: 'inbox' })
    const answer = service.hold()
    void list.refresh()
    service.tabs.inbox?.splice(4, 1)
    list.remove(5)
    answer()
    await expect.poll(() => list.state.status).toBe('ready')
    expect(ids()).toEqual(upTo(21).filter((id) => id !== 5))
  })

  it('is gone from a list that was left meanwhile', async () => {
    await list.load({ tab: 'inbox' })
    await list.show({ tab: 'skipped' })
    service.tabs.inbox?.splice(4, 1)
    list.remove(5)
    expect(list.state.total).toBe(20)
    await list.show({ tab: 'inbox' })
    expect(ids()).not.toContain(5)
  })

  it.each([
    { selected: 2, removed: 3, of: 3, after: 1, why: 'the one before, behind the last' },
    { selected: 1, removed: 2, of: 3, after: 1, why: 'the next one' },
    { selected: 2, removed: 1, of: 3, after: 1, why: 'the same row' },
    { selected: 0, removed: 3, of: 3, after: 0, why: 'the same row' },
    { selected: 0, removed: 1, of: 1, after: 0, why: 'the first of whatever comes' },
    { selected: -1, removed: 1, of: 2, after: -1, why: 'none' },
  ])(
    'of $of, number $removed: index $selected becomes $after, $why',
    async ({ selected, removed, of, after }) => {
      service.tabs.inbox = rowsFrom(1, of)
      await list.load({ tab: 'inbox' })
      list.select(selected)
      list.remove(removed)
      expect(list.state).toMatchObject({ selectedIndex: after, total: of - 1 })
    },
  )
})

it('changes a row in the shown and in the kept list, also during a refresh', async () => {
  service.tabs.other = [{ id: 5 }]
  const isRead = () => list.state.rows.find(({ id }) => id === 5)?.isRead
  await list.load({ tab: 'other' })
  await list.show({ tab: 'inbox' })
  const answer = service.hold()
  void list.refresh()
  service.tabs.inbox?.splice(4, 1, { id: 5, isRead: true })
  list.change(5, (row) => ({ ...row, isRead: true }))
  expect(isRead()).toBe(true)
  answer()
  await expect.poll(() => list.state.status).toBe('ready')
  expect(isRead()).toBe(true)
  void list.show({ tab: 'other' })
  expect(isRead()).toBe(true)
})

describe('a failure', () => {
  it('of the first page is no empty list, and a retry asks for it again', async () => {
    const failed = vi.fn()
    StateController.observer = { changed: () => {}, failed }
    service.isDown = true
    expect(await list.load({ tab: 'inbox' })).toBe(false)
    expect(list.state.status).toBe('failed')
    expect(failed).toHaveBeenCalledWith(list, new Error('out of order'))
    service.isDown = false
    await list.retry()
    expect(list.state).toMatchObject({ status: 'ready', total: 45 })
    expect(service.asked).toEqual(['inbox 0', 'inbox 0'])
  })

  it('of a further page keeps the rows, and a retry asks for the same page, once', async () => {
    await list.load({ tab: 'inbox' })
    service.isDown = true
    await list.loadMore()
    expect(list.state.status).toBe('moreFailed')
    expect(ids()).toEqual(upTo(20))
    expect(await list.loadMore()).toBe(false)
    service.isDown = false
    await Promise.all([list.retry(), list.retry()])
    expect(ids()).toEqual(upTo(40))
    expect(service.asked).toEqual(['inbox 0', 'inbox 1', 'inbox 1'])
  })

  it('of a call that was overtaken is nobody’s concern', async () => {
    service.isDown = true
    const answer = service.hold()
    const first = list.load({ tab: 'inbox' })
    service.isDown = false
    service.gate = null
    await list.load({ tab: 'inbox', keyword: 'a' })
    answer()
    expect(await first).toBeFalsy()
    expect(list.state.status).toBe('ready')
  })
})

it('ends its load with itself', async () => {
  let signal: AbortSignal | undefined
  const endless = new PagedList({
    load: (_page, _search: Search, given) => {
      signal = given
      return new Promise<{ rows: Row[] }>(() => {})
    },
    idOf: (row) => row.id,
  })
  void endless.load({ tab: 'inbox' })
  endless.dispose()
  expect(signal?.aborted).toBe(true)
})
