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

test('the busy sign stays between two calls, and disappears after the last one', async () => {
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

test('the busy sign also disappears after a call that fails', async () => {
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
    'is not answered, like the question about it',
    unanswered,
    { isDone: () => Promise.reject(new Error('x')) },
    'unclear',
    ['error: maybe_sent'],
  ],
  ['is refused, whatever the bank has', refused, { isDone: async () => true }, 'refused', expect.anything()],
  ['is cancelled', cancelled, { isDone: async () => true }, 'unclear', []],
])('people are told about a change that %s', async (_, call, given, kind, messages) => {
  expect(await send(7, call, { ...outcome, ...given })).toMatchObject({ kind })
  expect(told()).toEqual(messages)
})

/** A form that sends a text, and the texts that have arrived at the bank. */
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

test('pressing again after an unclear outcome does not send the text twice', async () => {
  const { atBank, count, press } = form()
  atBank.push('Họp tuần')
  expect(await press()).toEqual(['unclear', 1])
  // The bank can't be asked, so the text isn't sent again.
  count.mockRejectedValueOnce(new Error('x'))
  expect(await press()).toEqual(['unclear', 1])
  // The first try has added no text at the bank, so the text is sent again.
  expect(await press()).toEqual(['unclear', 2])
  // Some services refuse to count if they have no texts. So a refusal means 0, and the text is sent again.
  count.mockRejectedValueOnce(refusal)
  expect(await press()).toEqual(['unclear', 3])
  atBank.push('Họp tuần')
  expect(await press()).toEqual(['done', 3])
  // After a success, the same text counts as a new change, so it is sent.
  expect(await press()).toEqual(['unclear', 4])
})

test.each([
  ['a text is not sent twice', true, ['done', 1]],
  ['a text is new if its former form was closed before', false, ['unclear', 2]],
])('after an unclear outcome and an expired session, %s', async (_, isOpen, expected) => {
  const { atBank, press } = form()
  void navigation.show(() => null)
  void navigation.show(() => null)
  expect(await press()).toEqual(['unclear', 1])
  atBank.push('Họp tuần')
  if (!isOpen) navigation.back()
  SessionStore.current.isExpired = true
  SessionStore.begin()
  void navigation.show(() => null)
  expect(await press()).toEqual(expected)
})

test('after a second try that was refused or not sent, the bank is still asked about the first one', async () => {
  const { atBank, count, post, press } = form()
  expect(await press()).toEqual(['unclear', 1])
  post.mockImplementationOnce(offline)
  expect(await press()).toEqual(['notSent', 2])
  // The bank may refuse the second try because the first one has arrived. Here, counting fails after the refusal.
  post.mockImplementationOnce(refused)
  count.mockResolvedValueOnce(0).mockRejectedValueOnce(new Error('x'))
  expect(await press()).toEqual(['unclear', 3])
  post.mockImplementationOnce(() => {
    atBank.push('Họp tuần')
    return refused()
  })
  expect(await press()).toEqual(['done', 4])
})

test('a corrected text is a new change, and so is the same text from another page', async () => {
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
  // The bank has both texts. `send` can't tell which of them it has found, so people are asked to check.
  ['comes before it', ['Thứ 6'], [], 'unclear'],
  ['comes before it, and so does another', ['Thứ 6', 'Thứ 4'], ['Thứ 4'], 'unclear'],
])('a corrected text is sent once, even if the first one %s', async (_, late, others, kind) => {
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
})

test('going back to the text before a correction does not send it twice', async () => {
  const { atBank, press } = form()
  await press('Thứ 6')
  atBank.push('Thứ 6')
  await press('Thứ 5')
  expect(await press('Thứ 6')).toEqual(['done', 2])
})

test('the same text from another form is done when it arrives, even without an answer', async () => {
  const { atBank, post, press } = form()
  await press()
  void navigation.show(() => null)
  post.mockImplementationOnce(() => {
    atBank.push('Họp tuần')
    return unanswered()
  })
  expect(await press()).toEqual(['done', 2])
})

test('an earlier text that arrives late is not taken for the corrected one', async () => {
  const atBank: string[] = []
  // The bank only tells how many texts it has, not which.
  const press = (text: string, post: () => Promise<void> = unanswered) =>
    send({ text }, post, { ...outcome, count: async () => atBank.length })
  await press('Họp tuần')
  const late = async () => {
    atBank.push('Họp tuần')
    return unanswered()
  }
  expect(await press('Họp tháng', late)).toMatchObject({ kind: 'unclear' })
  // The bank may have this text already, so it isn't sent again.
  const post = vi.fn(async () => {})
  expect(await press('Họp tháng', post)).toMatchObject({ kind: 'unclear' })
  expect(post).not.toHaveBeenCalled()
})

test('after two corrections, another text at the bank is not taken for the first one', async () => {
  const atBank: string[] = []
  const post = vi.fn(unanswered)
  // The bank only tells how many texts it has, not which.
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

test('if the bank cannot count at first, the text is sent, and an older one is not taken for it', async () => {
  const { atBank, count, press } = form()
  atBank.push('Họp tuần')
  count.mockRejectedValueOnce(new Error('x'))
  expect(await press()).toEqual(['unclear', 1])
  // The bank answers again, but its text may be an older one. So the text is sent again. If the bank then has two
  // texts, one of them is new.
  expect(await press()).toEqual(['unclear', 2])
  atBank.push('Họp tuần')
  expect(await press()).toEqual(['done', 2])
})

test('an unclear signature is found even from another page, because signing closes its page', async () => {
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

test('a success closes only the message about the same change', async () => {
  const about = '7 - Tờ trình'
  const isDone = async () => false
  const toPress = { ...outcome, about, unclear: () => 'x' }
  await send('Đồng ý', unanswered, { ...outcome, about, isDone })
  await send('cho An', unanswered, toPress)
  // These two requests differ from the unanswered ones, so both messages stay.
  await send('cho Bình', async () => {}, toPress)
  await send('cho An', async () => {}, { ...toPress, about: '8 - Công văn' })
  vi.runAllTimers()
  expect(told()).toEqual([`error: x\n${about}`, `error: maybe_done\n${about}`])
  await send('Đồng ý', async () => {}, { ...outcome, about, isDone })
  await send('cho An', async () => {}, { ...toPress, success: 'Đã gửi lại' })
  vi.runAllTimers()
  expect(told()).toEqual([])
})

test('pressing again at once closes the message about the refusal', async () => {
  await send(7, refused, outcome)
  toasts.tappedBeside()
  await send(7, async () => {}, outcome)
  vi.advanceTimersByTime(200)
  expect(told()).toEqual(['success: Đã gửi'])
})

test('lists load again after every change that was sent', async () => {
  const changed = vi.fn()
  for (const call of [async () => {}, refused, unanswered, offline]) {
    await send(7, call, { ...outcome, changed })
  }
  expect(changed.mock.calls).toEqual([['done'], ['refused'], ['unclear']])
})

test('after two unanswered votes, one vote at the bank does not mean done', async () => {
  let isThere = false
  const press = (vote: number, post = unanswered) =>
    send({ textId: 7, vote }, post, { ...outcome, isDone: async () => isThere })
  await press(1)
  isThere = true
  expect(await press(2)).toMatchObject({ kind: 'unclear' })
  // The bank has a vote, but nobody knows which of the two. So the second vote isn't sent again.
  expect(await press(2, refused)).toMatchObject({ kind: 'unclear' })
  isThere = false
  expect(await press(2, refused)).toMatchObject({ kind: 'refused' })
})

test('the bank has ten seconds to tell whether it has the change', async () => {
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

test('`lookUp` returns the value, or tells people that loading has failed', async () => {
  expect(await lookUp(async () => 7, 'x')).toBe(7)
  expect(await lookUp(refused, reason)).toBeNull()
  expect(await lookUp(unanswered, 'Chưa tải được')).toBeNull()
  expect(told()).toEqual(['error: Chưa tải được', 'error: Đã ký'])
})

test('after a new session has begun, the result of an earlier change is not shown', async () => {
  SessionStore.current.loginScreenShowing = false
  const answer = new LateAnswer<void>()
  void send(7, () => answer.promise, outcome)
  SessionStore.begin()
  answer.resolve()
  await vi.runAllTimersAsync()
  expect(told()).toEqual([])
})
