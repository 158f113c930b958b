import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { withFloodWatch } from './withFloodWatch'

let now = 0
beforeEach(() => {
  now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  vi.stubGlobal('requestAnimationFrame', setImmediate)
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

/**
 * Starts a script that posts messages through `post`. `heard` receives them, and `onFlood` is called when the script
 * has to end.
 */
async function watched(heard = vi.fn()) {
  const onFlood = vi.fn()
  let post = (_data: string) => {}
  await withFloodWatch(async (onPost) => {
    post = onPost
    return { evaluate: async () => {}, invoke() {}, release() {} }
  }, onFlood)(heard)
  return { post, heard, onFlood }
}

const othersHadTheirTurn = () => new Promise((resolve) => setTimeout(resolve, 5))

/** `later`: how many milliseconds pass before each message. `isAlone`: whether nothing else has its turn in between. */
test.each([
  ['without pause', 40, { later: 100, isAlone: true }, true],
  ['with room for others', 40, { later: 100, isAlone: false }, false],
  ['few, while the device slept', 2, { later: 3_600_000, isAlone: true }, false],
])('messages %s', async (_, count, { later, isAlone }, isEnded) => {
  const { post, heard, onFlood } = await watched()
  for (let message = 0; message < count; message++) {
    now += later
    post('x')
    if (!isAlone) await othersHadTheirTurn()
  }
  expect([onFlood.mock.calls.length > 0, heard.mock.calls.length === count]).toEqual([isEnded, !isEnded])
})

/** In milliseconds: how long each message takes, and how long the page is free before it. */
test.each([
  ['a heavy one every second', 10, { takes: 900, free: 100 }, true],
  ['some that take minutes', 2, { takes: 200_000, free: 1000 }, true],
  ['many light ones, as on a slow phone', 200, { takes: 99, free: 1 }, false],
  ['a heavy one now and then', 10, { takes: 3000, free: 3000 }, false],
  ['one while the device slept', 1, { takes: 3_600_000, free: 0 }, false],
])('%s', async (_, count, { takes, free }, isEnded) => {
  const { post, onFlood } = await watched(
    vi.fn(() => {
      now += takes
    }),
  )
  for (let message = 0; message < count; message++) {
    now += free
    post('x')
    await othersHadTheirTurn()
  }
  expect(onFlood.mock.calls.length > 0).toBe(isEnded)
})
