import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EcardData } from '../../services/ecard/EcardReply'
import { EcardController } from './EcardController'

const card = (url: string, expiredTime: number | null = 30) =>
  new EcardData({ url, expiredTime, userName: 'anna.b' })

const getData = vi.fn<(userName: string) => Promise<EcardData | undefined>>()
const failed = vi.fn()
let shown: EcardController
const state = () => [shown.state.data.url, shown.countdown.state.secondsLeft]

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  shown = new EcardController(card('first'), { getData })
  shown.onNotice(failed)
  shown.cardShown()
})
afterEach(() => {
  shown.dispose()
  vi.useRealTimers()
})

test('an expired card is loaded once, even if that takes long', async () => {
  getData.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5000))
    return card('second', null)
  })
  expect(state()).toEqual(['first', 30])
  await vi.advanceTimersByTimeAsync(29_000)
  expect(state()).toEqual(['first', 1])
  await vi.advanceTimersByTimeAsync(5900)
  expect(state()).toEqual(['first', 0])
  expect(getData.mock.calls).toEqual([['anna.b']])
  await vi.advanceTimersByTimeAsync(200)
  expect(state()).toEqual(['second', 5])
})

test('a pull loads the card at once, and a reply without a card changes nothing', async () => {
  getData.mockResolvedValue(undefined)
  expect(await shown.renewRequested()).toBe(true)
  expect(state()).toEqual(['first', 5])
  expect(getData).toHaveBeenCalledOnce()
})

test('a card that comes with no time left is also renewed', async () => {
  getData.mockResolvedValue(card('next', 0))
  await shown.renewRequested()
  expect(state()).toEqual(['next', 5])
  await vi.advanceTimersByTimeAsync(5100)
  expect(getData).toHaveBeenCalledTimes(2)
})

test('a failure is reported once, and ends all further requests', async () => {
  getData.mockRejectedValue(new Error('refused'))
  await vi.advanceTimersByTimeAsync(90_000)
  expect(failed).toHaveBeenCalledOnce()
  expect(getData).toHaveBeenCalledOnce()
})
