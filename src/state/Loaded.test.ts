import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LateAnswer } from './LateAnswer'
import { Loaded } from './Loaded'
import { SessionStore } from './Session'
import { StateController } from './StateController'

let calls: { question: string; answer: LateAnswer<string>; signal: AbortSignal }[]
let loaded: Loaded<string, string>
const failed = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  calls = []
  loaded = new Loaded((signal, question: string) => {
    const answer = new LateAnswer<string>()
    calls.push({ question, answer, signal })
    return answer.promise
  })
  StateController.observer = { changed: () => {}, failed }
})
afterEach(() => {
  StateController.observer = null
  failed.mockClear()
  vi.useRealTimers()
})

/** Answers the newest call. Without a value, the call fails. */
async function answer(value?: string) {
  const call = calls.at(-1)
  if (value === undefined) call?.answer.reject(new Error('out of order'))
  else call?.answer.resolve(value)
  await vi.advanceTimersByTimeAsync(0)
}
const asked = () => calls.map(({ question }) => question)

test('only the answer to the newest query counts, and another query removes the old value', async () => {
  const first = loaded.load('a')
  const second = loaded.load('b')
  expect(calls[0]?.signal.aborted).toBe(true)
  await answer('B')
  calls[0]?.answer.resolve('A')
  expect([await first, await second]).toEqual([undefined, true])
  expect(loaded.state).toMatchObject({ status: 'ready', value: 'B' })

  void loaded.load('b')
  expect(loaded.state).toMatchObject({ status: 'loading', value: 'B' })
  void loaded.load('a')
  expect(loaded.state).toMatchObject({ status: 'loading', value: null })
})

test('a value stays after a failure, and two retries at once load it only once', async () => {
  void loaded.load('a')
  await answer('A')
  void loaded.load('a')
  await answer()
  expect(loaded.state).toEqual({ status: 'failed', value: 'A', error: new Error('out of order') })
  expect(failed).toHaveBeenCalledOnce()
  const retries = Promise.all([loaded.retry(), loaded.retry()])
  await answer('A2')
  expect(await retries).toEqual([true, false])
  expect(loaded.state).toEqual({ status: 'ready', value: 'A2', error: null })
})

test('if another query fails, the former query and its value are restored', async () => {
  void loaded.load('a')
  await answer('A')
  const failing = loaded.tryAnother('b')
  expect(loaded.state.value).toBe(null)
  await answer()
  expect(await failing).toBe(false)
  expect(loaded.state).toEqual({ status: 'ready', value: 'A', error: null })
  expect(await loaded.show('a')).toBe(true)
  const overtaken = loaded.tryAnother('b')
  void loaded.load('c')
  await answer('C')
  calls[2]?.answer.reject(new Error('too late'))
  expect([await overtaken, loaded.state.value]).toEqual([undefined, 'C'])
  // If `tryAnother` fails, the former query comes back, even if it had no value.
  void loaded.load('d')
  await answer()
  void loaded.tryAnother('e')
  await answer()
  void loaded.retry()
  await answer('D')
  expect(asked()).toEqual(['a', 'b', 'b', 'c', 'd', 'e', 'd'])
})

test('`show` loads nothing if the value is there or already loading', async () => {
  const shown = Promise.all([loaded.show('a'), loaded.show('a')])
  await answer('A')
  expect(await shown).toEqual([true, true])
  expect(await loaded.show('a')).toBe(true)
  expect(asked()).toEqual(['a'])
  void loaded.show('b')
  await answer()
  void loaded.show('b')
  expect(asked()).toEqual(['a', 'b', 'b'])
})

test('`get` returns the newest answer, or throws if there is none', async () => {
  const needed = loaded.get('a')
  void loaded.load('a')
  calls[0]?.answer.reject(new DOMException('', 'AbortError'))
  await answer('A')
  expect(await needed).toBe('A')
  void loaded.load('a')
  const other = loaded.get('a').catch((error) => error.name)
  void loaded.load('b')
  calls[2]?.answer.reject(new DOMException('', 'AbortError'))
  await answer('B')
  expect(await other).toBe('AbortError')
})

test('an answer that is older than a change is ignored', async () => {
  void loaded.load('a')
  await answer('A')
  void loaded.load('a')
  loaded.change((value) => `${value}!`)
  expect(loaded.state.value).toBe('A!')
  calls[1]?.answer.resolve('A')
  await answer('A!')
  expect(loaded.state).toMatchObject({ status: 'ready', value: 'A!' })
  loaded.change(() => 'C')
  expect(asked()).toEqual(['a', 'a', 'a'])
})

test('`watch` repeats the query until the value is as expected, one call at a time, even after failures', async () => {
  void loaded.load('a')
  await answer('done')
  const watched = loaded.watch(3000, (value) => value === 'done')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(asked()).toHaveLength(2)
  await answer()
  expect(loaded.state).toEqual({ status: 'ready', value: 'done', error: null })
  await vi.advanceTimersByTimeAsync(2999)
  expect(asked()).toHaveLength(2)
  await vi.advanceTimersByTimeAsync(1)
  await answer('running')
  await vi.advanceTimersByTimeAsync(3000)
  await answer('done')
  expect(await watched).toBe(true)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(asked()).toHaveLength(4)
})

test.each([
  ['its owner', () => loaded.dispose()],
  ['the session', () => Object.assign(SessionStore.begin(), { isExpired: true })],
])('`watch` ends with %s', async (_, end) => {
  const watched = loaded.watch(3000, () => false)
  await answer('running')
  end()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await watched).toBeFalsy()
  expect(asked()).toHaveLength(1)
})
