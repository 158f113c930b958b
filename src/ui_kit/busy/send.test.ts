import { beforeEach, expect, test, vi } from 'vitest'
import { ResponseCommon } from '../../network/envelopes'
import { RequestException } from '../../network/RequestException'
import { Logger } from '../../platform/Logger'
import { LateAnswer } from '../../state/LateAnswer'
import { SessionStore } from '../../state/Session'
import { toasts } from '../toasts/toasts'
import { LoadingOverlay } from './LoadingOverlay'
import { send } from './send'
import { whileBusy } from './whileBusy'

vi.mock('../texts/LanguageController', () => ({ translate: (key: string) => key }))

const told = () => toasts.state.toasts.map(({ look, message }) => `${look}: ${message}`)
const outcome = { success: 'Đã gửi', failure: 'Gửi không thành công' }

beforeEach(() => {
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

test.each([
  ['is done', async () => {}, outcome, true, ['success: Đã gửi']],
  ['is done, as the screen shows', async () => {}, { failure: 'x' }, true, []],
  ['is refused', () => Promise.reject(refusal), outcome, false, ['error: Gửi không thành công']],
  [
    'is refused with a reason',
    () => Promise.reject(refusal),
    { failure: (refused: { message: string } | null) => refused?.message ?? 'Chưa rõ' },
    false,
    ['error: Đã ký'],
  ],
  [
    'is not answered, and may have counted',
    () => Promise.reject(new RequestException(0, 'No answer in time', null)),
    outcome,
    false,
    ['error: maybe_sent'],
  ],
  [
    'does not come',
    () => Promise.reject(new RequestException(0, 'No answer in time', null)),
    { failure: (refused: { message: string } | null) => refused?.message ?? 'Chưa tải được' },
    false,
    ['error: Chưa tải được'],
  ],
  [
    'has never gone out',
    () => Promise.reject(new RequestException(1, 'Failed to fetch', null)),
    outcome,
    false,
    ['error: Gửi không thành công'],
  ],
  ['is cancelled', () => Promise.reject(new DOMException('', 'AbortError')), outcome, false, []],
])('what %s is told', async (_, call, given, isDone, messages) => {
  expect(await send(call, given)).toBe(isDone)
  expect(told()).toEqual(messages)
})

test('the next person is not told how it went', async () => {
  const answer = new LateAnswer<void>()
  const sent = send(() => answer.promise, outcome)
  SessionStore.begin()
  answer.resolve()
  expect(await sent).toBe(false)
  expect(told()).toEqual([])
})
