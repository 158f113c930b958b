import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { int, record, text } from '../models/record'
import { LateAnswer } from './LateAnswer'
import { StateController } from './StateController'

interface SearchState {
  readonly found: readonly string[]
  readonly keyword: string
}

class SearchController extends StateController<SearchState, string> {
  readonly calls: { keyword: string; signal: AbortSignal; answer: LateAnswer<string[]> }[] = []

  constructor() {
    super({ found: [], keyword: '' })
  }

  searchRequested = this.latest(async (signal, keyword: string) => {
    const answer = new LateAnswer<string[]>()
    this.calls.push({ keyword, signal, answer })
    signal.addEventListener('abort', () => answer.reject(new Error('aborted')))
    const found = await answer.promise
    this.emit({ found, keyword })
    return found.length
  })

  sendRequested = this.single(async (signal, keyword: string) => {
    const answer = new LateAnswer<string[]>()
    this.calls.push({ keyword, signal, answer })
    await answer.promise
    this.notify(`sent ${keyword}`)
    return keyword
  })

  override emit(changes: Partial<SearchState>) {
    super.emit(changes)
  }
  override notify(notice: string) {
    super.notify(notice)
  }
  override after(milliseconds: number, run: () => void) {
    return super.after(milliseconds, run)
  }
  override own<Owned extends (() => void) | { dispose(): void }>(owned: Owned) {
    return super.own(owned)
  }
}

let controller: SearchController
const observer = { changed: vi.fn(), failed: vi.fn() }

beforeEach(() => {
  controller = new SearchController()
  StateController.observer = observer
})

afterEach(() => {
  StateController.observer = null
  vi.clearAllMocks()
  vi.useRealTimers()
})

describe('the state', () => {
  it('calls listeners and the observer only if something has changed', () => {
    const listener = vi.fn()
    const before = controller.state
    const leave = controller.subscribe(listener)
    controller.emit({ found: ['Lan'] })
    controller.emit({ found: ['Lan'], keyword: '' })
    expect(controller.state).toEqual({ found: ['Lan'], keyword: '' })
    expect(listener).toHaveBeenCalledTimes(1)
    expect(observer.changed.mock.calls).toEqual([[controller, before, controller.state]])

    leave()
    controller.emit({ keyword: 'l' })
    expect(listener).toHaveBeenCalledTimes(1)
  })

  it('does not call a listener that another listener has just removed', () => {
    const second = vi.fn()
    controller.subscribe(() => leaveSecond())
    const leaveSecond = controller.subscribe(second)
    controller.emit({ keyword: 'l' })
    expect(second).not.toHaveBeenCalled()
  })

  it('can be a record, and keeps its class', () => {
    class Filter extends record('Filter', { keyword: text(), page: int() }) {}
    class FilterController extends StateController<Filter> {
      keywordChanged = (keyword: string) => this.emit(this.state.with({ keyword }))
      pageChanged = (page: number) => this.emit({ page })
    }
    const filter = new FilterController(new Filter())
    filter.pageChanged(2)
    filter.keywordChanged('lan')
    expect(filter.state).toBeInstanceOf(Filter)
    expect(filter.state.equals(new Filter({ keyword: 'lan', page: 2 }))).toBe(true)
  })
})

describe('a method made by `latest`', () => {
  it('ignores the answer to an earlier call, even if it comes last', async () => {
    const first = controller.searchRequested('l')
    const second = controller.searchRequested('la')
    expect(controller.calls.map(({ signal }) => signal.aborted)).toEqual([true, false])
    controller.calls[1]?.answer.resolve(['Lan'])
    controller.calls[0]?.answer.resolve(['Long'])
    expect(await second).toBe(1)
    expect(await first).toBeUndefined()
    expect(controller.state).toEqual({ found: ['Lan'], keyword: 'la' })
    expect(observer.failed).not.toHaveBeenCalled()
  })

  it('does not abort a later call because an earlier one was answered', async () => {
    const first = controller.searchRequested('l')
    controller.calls[0]?.answer.resolve([])
    await first
    void controller.searchRequested('la')
    expect(controller.calls[1]?.signal.aborted).toBe(false)
  })
})

describe('a method made by `single`', () => {
  it('ignores a second tap, and works again after an answer or a failure', async () => {
    const first = controller.sendRequested('a')
    expect(await controller.sendRequested('b')).toBeUndefined()
    controller.calls[0]?.answer.reject(new Error('offline'))
    await expect(first).rejects.toThrow('offline')

    const third = controller.sendRequested('c')
    controller.calls[1]?.answer.resolve([])
    expect(await third).toBe('c')
    expect(controller.calls.map(({ keyword }) => keyword)).toEqual(['a', 'c'])
  })
})

it('passes an error to the observer and to the caller', async () => {
  const failure = new Error('no answer')
  for (const event of [controller.searchRequested, controller.sendRequested]) {
    const call = event('x')
    controller.calls.at(-1)?.answer.reject(failure)
    await expect(call).rejects.toBe(failure)
  }
  expect(observer.failed.mock.calls).toEqual([
    [controller, failure],
    [controller, failure],
  ])
})

it('reports no error for a cancelled call', async () => {
  const call = controller.sendRequested('x')
  controller.calls[0]?.answer.reject(new DOMException('The session has ended', 'AbortError'))
  expect(await call).toBeUndefined()
  expect(observer.failed).not.toHaveBeenCalled()
})

describe('notices', () => {
  it('are delivered once, even if they came before there was a handler', () => {
    const [first, second] = [vi.fn(), vi.fn()]
    controller.notify('early')
    const leave = controller.onNotice(first)
    controller.notify('now')
    leave()
    controller.notify('between')
    controller.onNotice(second)
    expect(first.mock.calls).toEqual([['early'], ['now']])
    expect(second.mock.calls).toEqual([['between']])
  })

  it('go to the newest handler, and after its removal to the previous one', () => {
    const [list, detail] = [vi.fn(), vi.fn()]
    controller.onNotice(list)
    const closeDetail = controller.onNotice(detail)
    controller.notify('while the detail is open')
    closeDetail()
    controller.notify('after it')
    expect(detail.mock.calls).toEqual([['while the detail is open']])
    expect(list.mock.calls).toEqual([['after it']])
  })
})

describe('the end', () => {
  it('stops calls, timers and everything that the controller owns, and nothing changes afterwards', async () => {
    vi.useFakeTimers()
    const [listener, notices, release, timer] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()]
    const inner = controller.own(new SearchController())
    controller.subscribe(listener)
    controller.onNotice(notices)
    controller.own(release)
    controller.after(1000, timer)
    const search = controller.searchRequested('l')
    const send = controller.sendRequested('a')

    controller.dispose()
    controller.dispose()
    expect(release).toHaveBeenCalledTimes(1)
    expect(controller.calls.every(({ signal }) => signal.aborted)).toBe(true)

    controller.calls[1]?.answer.resolve([])
    controller.emit({ keyword: 'late' })
    inner.emit({ keyword: 'late' })
    vi.advanceTimersByTime(5000)
    expect([await search, await send]).toEqual([undefined, undefined])
    expect([controller.state.keyword, inner.state.keyword]).toEqual(['', ''])
    for (const told of [listener, notices, timer, observer.changed, observer.failed]) {
      expect(told).not.toHaveBeenCalled()
    }
  })

  it('prevents new calls and timers', async () => {
    vi.useFakeTimers()
    const [release, timer] = [vi.fn(), vi.fn()]
    controller.dispose()
    controller.own(release)
    controller.after(10, timer)
    vi.advanceTimersByTime(10)
    expect(await controller.sendRequested('a')).toBeUndefined()
    expect(controller.calls).toEqual([])
    expect(release).toHaveBeenCalledTimes(1)
    expect(timer).not.toHaveBeenCalled()
  })
})

it('runs a timer once, unless it is stopped', () => {
  vi.useFakeTimers()
  const [runs, stopped] = [vi.fn(), vi.fn()]
  controller.after(1000, runs)
  const stop = controller.after(1000, stopped)
  vi.advanceTimersByTime(999)
  expect(runs).not.toHaveBeenCalled()
  stop()
  vi.advanceTimersByTime(5000)
  expect(runs).toHaveBeenCalledTimes(1)
  expect(stopped).not.toHaveBeenCalled()
})
