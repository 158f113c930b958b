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

/** An answer contains the rows at the time of the request. While there is a `gate`, the answers wait for it. */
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
const select = (id: number) => list.select(list.state.rows.find((row) => row.id === id) as Row)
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
  it('loads page after page until one is not full', async () => {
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

  it.each([
    ['tells nothing', {}, true],
    ['tells that there are no more', { hasMore: false }, false],
    ['tells a total that has been reached', { total: 10 }, false],
    ['tells an impossible total', { total: 0 }, true],
  ])('whether more pages follow a full one, if the service %s: %j', async (_, told, hasMore) => {
    const full = new PagedList({
      load: async () => ({ rows: rowsFrom(1, 10), ...told }),
      idOf: (row: Row) => row.id,
      pageSize: 10,
    })
    await full.load()
    expect(full.state.hasMore).toBe(hasMore)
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

  it('keeps the rows during a refresh, and then continues after the first page', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    select(4)
    service.tabs.inbox?.unshift({ id: 99 })
    const { version } = list.state
    const answer = service.hold()
    const refreshed = list.refresh()
    expect(list.state).toMatchObject({ status: 'loading', total: 45 })
    expect(ids()).toEqual(upTo(40))
    answer()
    await refreshed
    expect(ids()).toEqual([99, ...upTo(19)])
    expect(list.state.selected?.id).toBe(99)
    expect(list.state.version).not.toBe(version)
    await list.loadMore()
    expect(service.asked.at(-1)).toBe('inbox 1')
  })

  it('keeps the scroll position if a row was selected during a refresh', async () => {
    await list.load({ tab: 'inbox' })
    const { version } = list.state
    const answer = service.hold()
    const refreshed = list.refresh()
    select(4)
    answer()
    await refreshed
    expect(list.state).toMatchObject({ selected: { id: 4 }, version })
  })

  it('does not add a row twice, and still reaches the end', async () => {
    await list.load({ tab: 'inbox' })
    service.tabs.inbox?.unshift({ id: 98 }, { id: 99 })
    service.tabs.inbox?.push({ id: 45 })
    await list.loadMore()
    await list.loadMore()
    expect(ids()).toEqual(upTo(45))
    expect(service.asked).toEqual(['inbox 0', 'inbox 1', 'inbox 2'])
  })

  it('ends with a page without new rows', async () => {
    const endless = new PagedList({ load: async () => ({ rows: rowsFrom(1, 20) }), idOf: ({ id }) => id })
    await endless.load()
    await endless.loadMore()
    expect(endless.state).toMatchObject({ rows: { length: 20 }, hasMore: false })
  })

  it('adds all rows that have no id', async () => {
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
  it('ignores the late answer for a list that is no longer shown', async () => {
    const answerInbox = service.hold()
    const inbox = list.load({ tab: 'inbox' })
    service.gate = null
    await list.load({ tab: 'skipped' })
    answerInbox()
    expect(await inbox).toBeFalsy()
    expect(list.state).toMatchObject({ key: 'skipped', total: 20 })
    expect(ids()[0]).toBe(101)
  })

  it('never shows the rows of another list or of another search', async () => {
    await list.load({ tab: 'inbox' })
    service.hold()
    void list.load({ tab: 'inbox', keyword: 'a' })
    expect(list.state).toMatchObject({ status: 'loading', rows: [], total: 0 })
    void list.show({ tab: 'skipped' })
    expect(list.state).toMatchObject({ status: 'loading', rows: [], key: 'skipped' })
  })

  it('shows a former list as it was left, without a request, and continues after its last page', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    const { rows, version } = list.state
    await list.show({ tab: 'skipped' })
    expect(list.state.version).not.toBe(version)
    service.asked.length = 0
    list.change(101, (row) => ({ ...row, isRead: true }))
    void list.show({ tab: 'inbox' })
    // The view recognises the list by this array, and restores its scroll position.
    expect(list.state.rows).toBe(rows)
    expect(ids()).toEqual(upTo(40))
    expect(list.state).toMatchObject({ status: 'ready', total: 45, version })
    expect(list.state.totals).toEqual(new Map(Object.entries({ inbox: 45, skipped: 20 })))
    expect(service.asked).toEqual([])
    await list.loadMore()
    expect(service.asked).toEqual(['inbox 2'])
  })

  it('loads again if the former list had another query or no rows, and for each search', async () => {
    await list.load({ tab: 'inbox' })
    await list.show({ tab: 'empty' })
    await list.show({ tab: 'inbox', keyword: 'a' })
    await list.show({ tab: 'empty' })
    await list.load({ tab: 'inbox', keyword: 'a' })
    expect(service.asked).toEqual(['inbox 0', 'empty 0', 'inbox "a" 0', 'empty 0', 'inbox "a" 0'])
  })

  it('compares queries with `isSameQuery`', async () => {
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

  it('deletes the other lists with `forgetOthers`', async () => {
    await list.load({ tab: 'skipped' })
    await list.show({ tab: 'inbox' })
    list.forgetOthers()
    expect([...list.state.totals.keys()]).toEqual(['inbox'])
    void list.show({ tab: 'skipped' })
    expect(ids()).toEqual([])
  })
})

it('counts how often people ask for the selected row', async () => {
  await list.load({ tab: 'inbox' })
  const { visits } = list.state
  await list.loadMore()
  await list.reload()
  expect(list.state.visits).toBe(visits)
  await list.refresh()
  select(1)
  expect(list.state.visits).toBe(visits + 2)
})

describe('a list that may be out of date', () => {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: 1_000_000 }))
  afterEach(() => void vi.useRealTimers())

  it('reloads in the background after a minute, with all pages only if rows were added or removed', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    await list.show({ tab: 'skipped' })
    service.asked.length = 0
    vi.setSystemTime(1_000_000 + 59_999)
    await list.show({ tab: 'inbox' })
    await list.renew()
    expect(service.asked).toEqual([])

    vi.setSystemTime(1_000_000 + 60_000)
    service.tabs.inbox?.splice(1, 1, { id: 2, isRead: true })
    const renewed = list.renew()
    expect(ids()).toEqual(upTo(40))
    await renewed
    expect(service.asked).toEqual(['inbox 0'])
    expect(list.state).toMatchObject({ rows: { length: 40, 1: { isRead: true } }, status: 'ready' })

    vi.setSystemTime(1_000_000 + 120_000)
    select(31)
    service.tabs.inbox?.splice(30, 1)
    await list.show({ tab: 'inbox' })
    expect(service.asked).toEqual(['inbox 0', 'inbox 0', 'inbox 1'])
    expect(list.state).toMatchObject({ total: 44, selected: { id: 31 } })
    expect(await list.loadMore()).toBe(true)
    expect(ids()).toHaveLength(44)
  })

  it('reloads at once if it is on the screen, or else when it is shown', async () => {
    await list.load({ tab: 'skipped' })
    await list.show({ tab: 'inbox' })
    service.asked.length = 0
    list.outOfDate()
    expect(service.asked).toEqual([])
    const leave = list.watched()
    await list.renew()
    list.outOfDate(({ tab }) => tab === 'skipped')
    expect(service.asked).toEqual(['inbox 0'])
    expect([...list.state.totals.keys()]).toEqual(['inbox'])
    list.outOfDate()
    leave()
    const shown = list.show({ tab: 'skipped' })
    expect(ids()).toHaveLength(20)
    await shown
    expect(service.asked).toEqual(['inbox 0', 'inbox 0', 'skipped 0'])
  })

  it('has no total, even if it was empty', async () => {
    await list.load({ tab: 'empty' })
    await list.show({ tab: 'inbox' })
    expect(list.state.totals.get('empty')).toBe(0)
    list.outOfDate()
    expect(list.state.totals.has('empty')).toBe(false)
  })

  it('can be counted while another list is shown, and keeps its rows', async () => {
    await list.load({ tab: 'inbox' })
    await list.count('inbox')
    await list.load({ tab: 'skipped' })
    await list.count('inbox')
    expect(service.asked).toEqual(['inbox 0', 'skipped 0'])
    service.tabs.inbox?.push({ id: 46 })
    list.outOfDate()
    service.isDown = true
    await list.count('inbox')
    const markAsRead = () => list.change(1, (row) => ({ ...row, isRead: true }))
    markAsRead()
    expect(list.state.totals.has('inbox')).toBe(false)
    service.isDown = false
    await list.count('inbox')
    markAsRead()
    expect(list.state.totals.get('inbox')).toBe(46)
    void list.show({ tab: 'inbox' })
    expect(ids()).toHaveLength(20)
  })
})

describe('a removed row', () => {
  it('and a new one can lead to a page without new rows, which is not the end', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    const inbox = service.tabs.inbox as Row[]
    inbox.splice(4, 1)
    list.remove(5)
    inbox.unshift({ id: 99 })
    await list.loadMore()
    expect(ids()).toHaveLength(39)
    while (list.state.hasMore) await list.loadMore()
    expect(ids()).toEqual(upTo(45).filter((id) => id !== 5))
  })

  it('leaves no gap, because the next load begins with the page in which the rows now end', async () => {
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

  it('does not return with an answer that was on its way', async () => {
    await list.load({ tab: 'inbox' })
    const answer = service.hold()
    void list.refresh()
    service.tabs.inbox?.splice(4, 1)
    list.remove(5)
    answer()
    await expect.poll(() => list.state.status).toBe('ready')
    expect(ids()).toEqual(upTo(21).filter((id) => id !== 5))
  })

  it('also disappears from lists that are not shown', async () => {
    await list.load({ tab: 'inbox' })
    await list.show({ tab: 'skipped' })
    service.tabs.inbox?.splice(4, 1)
    list.remove(5)
    expect(list.state.total).toBe(20)
    await list.show({ tab: 'inbox' })
    expect(ids()).not.toContain(5)
  })

  it.each([
    { chosen: 3, removed: 3, of: 3, after: 2, why: 'the row before, because there is no next one' },
    { chosen: 2, removed: 2, of: 3, after: 3, why: 'the next row' },
    { chosen: 3, removed: 1, of: 3, after: 3, why: 'the same row' },
    { chosen: 1, removed: 1, of: 1, after: undefined, why: 'no row is left' },
  ])('with number $removed of $of changes the selection from $chosen to $after: $why', async (row) => {
    service.tabs.inbox = rowsFrom(1, row.of)
    await list.load({ tab: 'inbox' })
    select(row.chosen)
    list.remove(row.removed)
    expect(list.state.selected?.id).toBe(row.after)
    expect(list.state.total).toBe(row.of - 1)
  })

  it('stays in the lists that `isGoneFrom` excludes', async () => {
    await list.load({ tab: 'inbox' })
    service.tabs.skipped?.unshift({ id: 5 })
    await list.show({ tab: 'skipped' })
    list.remove(5, ({ tab }) => tab !== 'skipped')
    expect(ids()).toContain(5)
    await list.show({ tab: 'inbox' })
    expect(ids()).not.toContain(5)
  })
})

describe('a reload', () => {
  it('loads all former pages again, and keeps the selected row until the person has finished with it', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    select(31)
    const { version } = list.state
    service.tabs.inbox?.splice(4, 1)
    const answer = service.hold()
    const reloaded = list.reload()
    expect(ids()).toEqual(upTo(40))
    answer()
    await reloaded
    expect(ids()).toEqual(upTo(41).filter((id) => id !== 5))
    expect(list.state).toMatchObject({ selected: { id: 31 }, version, total: 44, hasMore: true })
    expect(service.asked).toEqual(['inbox 0', 'inbox 1', 'inbox 0', 'inbox 1'])

    service.tabs.inbox = rowsFrom(1, 25)
    await list.reload()
    expect(list.state).toMatchObject({ selected: { id: 31 }, total: 25, hasMore: false })
    list.change(7, (row) => ({ ...row, isRead: true }))
    expect(list.state.selected?.id).toBe(31)

    select(9)
    list.doneWith([9])
    await list.reload()
    expect(list.state.selected?.id).toBe(9)
    service.tabs.inbox?.splice(8, 1)
    await list.reload()
    expect(list.state.selected?.id).toBe(10)

    // If the person selects the row again after `doneWith`, it stays open.
    list.doneWith([10])
    select(10)
    service.tabs.inbox?.splice(8, 1)
    await list.reload()
    expect(list.state.selected?.id).toBe(10)
  })

  it('that has failed or was interrupted is repeated when the list is shown again', async () => {
    await list.load({ tab: 'inbox' })
    await list.loadMore()
    service.isDown = true
    await list.reload()
    expect(list.state.status).toBe('failed')
    service.isDown = false
    await list.show({ tab: 'skipped' })
    service.asked.length = 0
    const shown = list.show({ tab: 'inbox' })
    expect(list.state).toMatchObject({ status: 'loading', rows: { length: 40 } })
    void list.show({ tab: 'skipped' })
    expect(await shown).toBeFalsy()
    await list.show({ tab: 'inbox' })
    expect(list.state).toMatchObject({ status: 'ready', rows: { length: 40 } })
    expect(service.asked).toEqual(['inbox 0', 'inbox 0', 'inbox 1'])
  })
})

describe('a row that no longer fits', () => {
  it('stays visible, and no other row is skipped', async () => {
    const read = new Set<number>()
    const unread = new PagedList({
      load: async ({ page, size }) => {
        const rows = rowsFrom(1, 230).filter(({ id }) => !read.has(id))
        return { rows: rows.slice(page * size, (page + 1) * size), total: rows.length }
      },
      idOf: (row) => row.id,
      fits: (row) => !row.isRead,
    })
    await unread.load()
    const open = (id: number) => {
      read.add(id)
      unread.change(id, (row) => ({ ...row, isRead: true }))
    }
    for (const id of [1, 2, 3, 10, 20]) open(id)
    expect(unread.state).toMatchObject({
      rows: { length: 20 },
      total: 225,
      selected: { id: 1, isRead: true },
    })
    await unread.loadMore()
    for (const id of [4, 25]) open(id)
    unread.remove(1)
    while (unread.state.hasMore) await unread.loadMore()
    expect(unread.state.rows.map(({ id }) => id)).toEqual(upTo(230).slice(1))
    expect(unread.state.total).toBe(223)
  })
})

it('begins with a page that came as part of another answer', async () => {
  await list.load({ tab: 'empty' })
  list.startWith({ rows: rowsFrom(1, 20), total: 45 }, { tab: 'inbox' })
  expect(list.state).toMatchObject({ status: 'ready', total: 45, hasMore: true, selected: { id: 1 } })
  await list.loadMore()
  expect(ids()).toEqual(upTo(40))
  expect(service.asked).toEqual(['empty 0', 'inbox 1'])
})

it('selects the first row after a refresh, unless people have selected another one meanwhile', async () => {
  await list.load({ tab: 'inbox' })
  select(3)
  await list.refresh()
  expect(list.state.selected?.id).toBe(1)
  const refreshed = list.refresh()
  select(3)
  await refreshed
  expect(list.state.selected?.id).toBe(3)
})

it('changes a row in all lists, even during a refresh', async () => {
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
  it('of another search removes the total of the search before', async () => {
    await list.load({ tab: 'inbox' })
    service.isDown = true
    await list.load({ tab: 'inbox', keyword: 'tín dụng' })
    expect(list.state.totals.has('inbox')).toBe(false)
  })

  it('of the first page does not look like an empty list, and a retry loads the page again', async () => {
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

  it('of a further page keeps the rows, and several retries load the page only once', async () => {
    await list.load({ tab: 'inbox' })
    service.isDown = true
    await list.loadMore()
    expect(list.state.status).toBe('moreFailed')
    expect(ids()).toEqual(upTo(20))
    service.isDown = false
    await Promise.all([list.retry(), list.retry(), list.loadMore()])
    expect(ids()).toEqual(upTo(40))
    expect(service.asked).toEqual(['inbox 0', 'inbox 1', 'inbox 1'])
  })

  it('of an earlier call is ignored', async () => {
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

it('cancels its calls when it ends', async () => {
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
