import { beforeEach, expect, test, vi } from 'vitest'
import { ResponseCommon } from '../../network/envelopes'
import { RequestException } from '../../network/RequestException'
import { Logger } from '../../platform/Logger'
import { LateAnswer } from '../../state/LateAnswer'
import { SessionStore } from '../../state/Session'
import { navigation } from '../navigator/NavigationService'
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
  [
    'has never gone out, in the usual words',
    offline,
    { failure: undefined },
    'notSent',
    ['error: check_internet'],
  ],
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
  expect(await send(7, call, { ...outcome, ...given })).toMatchObject({ kind })
  expect(told()).toEqual(messages)
})

/** What the bank has, and a form that says it. */
function form(isCounted = true) {
  const atBank: string[] = []
  const post = vi.fn(unanswered)
  const count = vi.fn(async (text: string) => atBank.filter((each) => each === text).length)
  const press = async (text = 'Họp tuần') => {
    const look = isCounted ? { count: () => count(text) } : { isDone: async () => atBank.includes(text) }
    const { kind } = await send({ text }, post, { ...outcome, ...look })
    return [kind, post.mock.calls.length]
  }
  return { atBank, post, count, press }
}

test('whoever presses again after an unclear outcome sends it once', async () => {
  const { atBank, count, press } = form()
  atBank.push('Họp tuần')
  expect(await press()).toEqual(['unclear', 1])
  // The bank doesn't tell, so nothing goes out.
  count.mockRejectedValueOnce(new Error('x'))
  expect(await press()).toEqual(['unclear', 1])
  // It isn't there, so it goes out; what was there before the first try stays the measure.
  expect(await press()).toEqual(['unclear', 2])
  // A refusal to tell proves nothing.
  count.mockRejectedValueOnce(refusal)
  expect(await press()).toEqual(['unclear', 3])
  atBank.push('Họp tuần')
  expect(await press()).toEqual(['done', 3])
  // The next one is another one.
  expect(await press()).toEqual(['unclear', 4])
})

test('the first one is still looked for after a second one that was refused or never went out', async () => {
  const { atBank, count, post, press } = form()
  expect(await press()).toEqual(['unclear', 1])
  post.mockImplementationOnce(offline)
  expect(await press()).toEqual(['notSent', 2])
  // It may be refused because the first one has arrived, and then nobody can be asked.
  post.mockImplementationOnce(refused)
  count.mockResolvedValueOnce(0).mockRejectedValueOnce(new Error('x'))
  expect(await press()).toEqual(['unclear', 3])
  post.mockImplementationOnce(() => {
    atBank.push('Họp tuần')
    return refused()
  })
  expect(await press()).toEqual(['done', 4])
})

test('one that was changed is another one, as is one from another page', async () => {
  const { atBank, press } = form()
  expect(await press()).toEqual(['unclear', 1])
  atBank.push('Họp tuần', 'Họp tháng')
  expect(await press('Họp tháng')).toEqual(['unclear', 2])
  void navigation.show(() => null)
  expect(await press()).toEqual(['unclear', 3])
})

test.each([
  ['never comes', [], [], 'done'],
  ['is corrected twice', [], ['Thứ 4'], 'done'],
  // The bank has both, so people are asked to check.
  ['comes before it', ['Thứ 6'], [], 'unclear'],
  ['comes before it, and so does another', ['Thứ 6', 'Thứ 4'], ['Thứ 4'], 'unclear'],
])(
  'what is sent after a correction goes out once, though the first one %s',
  async (_, late, others, kind) => {
    for (const isCounted of [true, false]) {
      const { atBank, post, press } = form(isCounted)
      await press('Thứ 6')
      for (const other of others) await press(other)
      atBank.push(...late)
      post.mockImplementationOnce(() => {
        atBank.push('Thứ 5')
        return unanswered()
      })
      expect(await press('Thứ 5')).toEqual([kind, 2 + others.length])
      SessionStore.begin()
    }
  },
)

test('whoever goes back to what they had before they corrected it sends it once, too', async () => {
  const { atBank, press } = form()
  await press('Thứ 6')
  atBank.push('Thứ 6')
  await press('Thứ 5')
  expect(await press('Thứ 6')).toEqual(['done', 2])
})

test('the same from another form is as good', async () => {
  const { atBank, post, press } = form()
  await press()
  void navigation.show(() => null)
  post.mockImplementationOnce(() => {
    atBank.push('Họp tuần')
    return unanswered()
  })
  expect(await press()).toEqual(['done', 2])
})

test('what was sent before it was changed is not taken for what is sent now', async () => {
  const atBank: string[] = []
  // The bank tells how many it has, but not what they say.
  const press = (text: string, post: () => Promise<void> = unanswered) =>
    send({ text }, post, { ...outcome, count: async () => atBank.length })
  await press('Họp tuần')
  const late = async () => {
    atBank.push('Họp tuần')
    return unanswered()
  }
  expect(await press('Họp tháng', late)).toMatchObject({ kind: 'unclear' })
  // The bank may have it, so it doesn't go out again.
  const post = vi.fn(async () => {})
  expect(await press('Họp tháng', post)).toMatchObject({ kind: 'unclear' })
  expect(post).not.toHaveBeenCalled()
})

test('who goes back to the first words after two corrections is not told that the second ones were these', async () => {
  const atBank: string[] = []
  // The bank tells how many it has, but not what they say.
  const post = vi.fn(unanswered)
  const press = (text: string) => send({ text }, post, { ...outcome, count: async () => atBank.length })
  await press('Thứ 6')
  post.mockImplementationOnce(() => {
    atBank.push('Thứ 5')
    return unanswered()
  })
  await press('Thứ 5')
  await press('Thứ 4')
  expect(await press('Thứ 6')).toMatchObject({ kind: 'unclear' })
  expect(post).toHaveBeenCalledTimes(3)
})

test('where nothing can be counted it goes out, and nobody takes an older one for it', async () => {
  const { atBank, count, press } = form()
  atBank.push('Họp tuần')
  count.mockRejectedValueOnce(new Error('x'))
  expect(await press()).toEqual(['unclear', 1])
  // The bank tells again, but not whether this is the one. From now on one more is.
  expect(await press()).toEqual(['unclear', 2])
  atBank.push('Họp tuần')
  expect(await press()).toEqual(['done', 2])
})

test('what was to be changed is looked for also from another page, as signing closes its own', async () => {
  let isSigned = false
  const post = vi.fn(unanswered)
  const press = (comment: string) => send(comment, post, { ...outcome, isDone: async () => isSigned })
  await press('Đồng ý')
  isSigned = true
  void navigation.show(() => null)
  expect(await press('Đồng ý')).toMatchObject({ kind: 'done' })
  expect(post).toHaveBeenCalledOnce()
  await press('Không đồng ý')
  expect(post).toHaveBeenCalledTimes(2)
})

test('a success takes away the message that it answers, and no other', async () => {
  const about = '7 - Tờ trình'
  const isDone = async () => false
  const toPress = { ...outcome, about, unclear: () => 'x' }
  await send('Đồng ý', unanswered, { ...outcome, about, isDone })
  await send('cho An', unanswered, toPress)
  // Of what only adds something, another one is no answer.
  await send('cho Bình', async () => {}, toPress)
  await send('cho An', async () => {}, { ...toPress, about: '8 - Công văn' })
  vi.runAllTimers()
  expect(told()).toEqual([`error: x\n${about}`, `error: maybe_done\n${about}`])
  await send('Đồng ý', async () => {}, { ...outcome, about, isDone })
  await send('cho An', async () => {}, { ...toPress, success: 'Đã gửi lại' })
  vi.runAllTimers()
  expect(told()).toEqual([])
})

test('whoever presses again at once no longer reads why the first one was refused', async () => {
  await send(7, refused, outcome)
  toasts.tappedBeside()
  await send(7, async () => {}, outcome)
  vi.advanceTimersByTime(200)
  expect(told()).toEqual(['success: Đã gửi'])
})

test('lists ask again after all that was sent', async () => {
  const changed = vi.fn()
  for (const call of [async () => {}, refused, unanswered, offline]) {
    await send(7, call, { ...outcome, changed })
  }
  expect(changed.mock.calls).toEqual([['done'], ['refused'], ['unclear']])
})

test('of two changes without an answer nobody is told which has come', async () => {
  let isThere = false
  const press = (vote: number, post = unanswered) =>
    send({ textId: 7, vote }, post, { ...outcome, isDone: async () => isThere })
  await press(1)
  isThere = true
  expect(await press(2)).toMatchObject({ kind: 'unclear' })
  // One of them has counted, so nothing more goes out.
  expect(await press(2, refused)).toMatchObject({ kind: 'unclear' })
  isThere = false
  expect(await press(2, refused)).toMatchObject({ kind: 'refused' })
})

test('the bank has ten seconds to tell whether it is done', async () => {
  let signal: AbortSignal | undefined
  const isDone = (given: AbortSignal) => {
    signal = given
    return new Promise<boolean>(() => {})
  }
  const sent = send(7, unanswered, { ...outcome, isDone })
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
  SessionStore.current.loginScreenShowing = false
  const answer = new LateAnswer<void>()
  void send(7, () => answer.promise, outcome)
  SessionStore.begin()
  answer.resolve()
  await vi.runAllTimersAsync()
  expect(told()).toEqual([])
})
