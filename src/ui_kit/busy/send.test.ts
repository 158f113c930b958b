import { beforeEach, expect, test, vi } from 'vitest'
import { ResponseCommon } from '../../network/envelopes'
import { RequestException } from '../../network/RequestException'
import { Logger } from '../../platform/Logger'
import { LateAnswer } from '../../state/LateAnswer'
import { SessionStore } from '../../state/Session'
import { toasts } from '../toasts/toasts'
import { LoadingOverlay } from './LoadingOverlay'
import { lookUp } from './lookUp'
import { send, type Told } from './send'
import { whileBusy } from './whileBusy'

vi.mock('../texts/LanguageController', () => ({ translate: (key: string) => key }))

const told = () => toasts.state.toasts.map(({ look, message }) => `${look}: ${message}`)
const outcome = { success: 'Đã gửi', failure: 'Gửi không thành công' }

beforeEach(() => {
  SessionStore.begin()
  vi.useFakeTimers()
  vi.spyOn(Logger, 'info').mockReturnValue()
  toasts.closeAll()
  vi.runAllTimers()
})

test('one call after another keeps the busy sign, and the last one takes it away', async () => {
  const signs: (string | null)[] = []
  const unfollow = LoadingOverlay.subscribe(() => signs.push(LoadingOverlay.state.message))
  expect(await whileBusy(async () => 7)).toBe(7)
  await whileBusy(async () => {
    vi.runAllTimers()
  }, 'Đang gửi')
  vi.runAllTimers()
  unfollow()
  expect(signs).toEqual(['', 'Đang gửi', null])
})

test('a call that fails takes its busy sign away too', async () => {
  await expect(whileBusy(() => Promise.reject(new Error('x')))).rejects.toThrow('x')
  expect(LoadingOverlay.isBusy).toBe(false)
})

const refusal = new Error('error get', { cause: ResponseCommon.parse('{"errorCode":"7","message":"Đã ký"}') })

const failing = (error: unknown) => () => Promise.reject(error)
const refused = failing(refusal)
const unanswered = failing(new RequestException(0, 'No answer in time', null))
const offline = failing(new RequestException(1, 'Failed to fetch', null))
const cancelled = failing(new DOMException('', 'AbortError'))
const reason = (refusal: { message: string } | null) => refusal?.message ?? 'Chưa rõ'

test.each<[string, () => Promise<void>, Partial<Told<void>>, string, unknown]>([
  ['is done', async () => {}, {}, 'done', ['success: Đã gửi']],
  ['is done, as the screen shows', async () => {}, { success: '' }, 'done', []],
  ['is refused', refused, {}, 'refused', ['error: Gửi không thành công']],
  ['is refused with a reason', refused, { failure: reason }, 'refused', ['error: Đã ký']],
  ['has never gone out', offline, { failure: reason }, 'notSent', ['error: Chưa rõ']],
  ['is not answered', unanswered, {}, 'unclear', ['error: maybe_sent']],
  ['is not answered, but done', unanswered, { isDone: async () => true }, 'done', ['success: Đã gửi']],
  [
    'is not answered, and not there yet',
    unanswered,
    { isDone: async () => false, about: '7 - Tờ trình' },
    'unclear',
    ['error: maybe_done\n7 - Tờ trình'],
  ],
  [
    'nobody answers at all',
    unanswered,
    { isDone: () => Promise.reject(new Error('x')) },
    'unclear',
    ['error: maybe_sent'],
  ],
  ['is refused, whatever stands there', refused, { isDone: async () => true }, 'refused', expect.anything()],
  ['is cancelled', cancelled, { isDone: async () => true }, 'unclear', []],
])('what %s is told', async (_, call, given, kind, messages) => {
  expect(await send(call, { ...outcome, ...given })).toMatchObject({ kind })
  expect(told()).toEqual(messages)
})

test('whoever presses again after an unclear outcome sends it once', async () => {
  const atBank = ['Họp tuần']
  const post = vi.fn(unanswered)
  const look = vi.fn(async () => atBank.length)
  const changed = vi.fn()
  const press = (changes = {}) =>
    send(post, { ...outcome, count: look, about: 'Họp tuần', changed, ...changes })
  expect(await press()).toMatchObject({ kind: 'unclear' })
  // The bank doesn't tell, so nothing goes out.
  look.mockRejectedValueOnce(new Error('x'))
  expect(await press()).toMatchObject({ kind: 'unclear' })
  expect([post.mock.calls.length, changed.mock.calls.length]).toEqual([1, 2])
  // It isn't there, so it goes out; what was there before the first try stays the measure.
  expect(await press()).toMatchObject({ kind: 'unclear' })
  atBank.push('Họp tuần')
  expect(await press()).toMatchObject({ kind: 'done' })
  expect(post).toHaveBeenCalledTimes(2)
  // The next one is another one.
  expect(await press()).toMatchObject({ kind: 'unclear' })
  expect(post).toHaveBeenCalledTimes(3)
  // So is one that was changed, though the bank has had one like that before.
  atBank.push('Họp tuần')
  expect(await press({ content: 'Họp tháng' })).toMatchObject({ kind: 'unclear' })
  expect(post).toHaveBeenCalledTimes(4)
})

test('without a name nobody takes what was sent before for what is sent now', async () => {
  const isDone = vi.fn(async () => false)
  await send(unanswered, { ...outcome, isDone })
  isDone.mockResolvedValue(true)
  const post = vi.fn(async () => {})
  expect(await send(post, { ...outcome, isDone })).toMatchObject({ kind: 'done' })
  expect(post).toHaveBeenCalledOnce()
})

test('nothing goes out while nobody can count what is there', async () => {
  const post = vi.fn(async () => {})
  const changed = vi.fn()
  const sent = await send(post, { ...outcome, count: failing(new Error('x')), changed })
  expect(sent.kind).toBe('notSent')
  expect([post, changed].map((call) => call.mock.calls.length)).toEqual([0, 0])
})

test('the bank has ten seconds to tell whether it is done', async () => {
  let signal: AbortSignal | undefined
  const isDone = (given: AbortSignal) => {
    signal = given
    return new Promise<boolean>(() => {})
  }
  const sent = send(unanswered, { ...outcome, isDone })
  await vi.advanceTimersByTimeAsync(9_999)
  expect([LoadingOverlay.isBusy, signal?.aborted]).toEqual([true, false])
  await vi.advanceTimersByTimeAsync(1)
  expect((await sent).kind).toBe('unclear')
  expect(signal?.aborted).toBe(true)
})

test('what is looked up comes, or people learn that it did not', async () => {
  expect(await lookUp(async () => 7, 'x')).toBe(7)
  expect(await lookUp(refused, reason)).toBeNull()
  expect(await lookUp(unanswered, 'Chưa tải được')).toBeNull()
  expect(told()).toEqual(['error: Chưa tải được', 'error: Đã ký'])
})

test('the next person is not told how it went', async () => {
  const answer = new LateAnswer<void>()
  const sent = send(() => answer.promise, outcome)
  SessionStore.begin()
  answer.resolve()
  expect((await sent).isDone).toBe(false)
  expect(told()).toEqual([])
})
