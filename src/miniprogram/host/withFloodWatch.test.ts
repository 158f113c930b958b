import { expect, test, vi } from 'vitest'
import { withFloodWatch } from './withFloodWatch'

/** In milliseconds: how much later each message comes, and whether anything else had its turn before. */
test.each([
  ['without pause', 40, { later: 100, isAlone: true }, true],
  ['with room for others', 40, { later: 100, isAlone: false }, false],
  ['few, while the device slept', 2, { later: 3_600_000, isAlone: true }, false],
])('messages %s', async (_, count, { later, isAlone }, isEnded) => {
  let now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  const heard = vi.fn()
  const onFlood = vi.fn()
  let post = (_data: string) => {}
  await withFloodWatch(async (onPost) => {
    post = onPost
    return { evaluate: async () => {}, invoke() {}, release() {} }
  }, onFlood)(heard)
  for (let message = 0; message < count; message++) {
    now += later
    post('x')
    if (!isAlone) await new Promise((resolve) => setTimeout(resolve, 1))
  }
  vi.restoreAllMocks()
  expect([onFlood.mock.calls.length > 0, heard.mock.calls.length === count]).toEqual([isEnded, !isEnded])
})
