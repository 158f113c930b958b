import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { UserInfo } from '../../models/UserInfo'
import { LocalNotificationService } from '../../platform/LocalNotificationService'
import { Logger } from '../../platform/Logger'
import { LateAnswer } from '../../state/LateAnswer'
import { registry } from '../../state/ServiceRegistry'
import { SessionStore } from '../../state/Session'
import { whileBusy } from '../../ui_kit/busy/whileBusy'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { handleRemoteMessage, onNotificationTapped, requestAnswered } from './handleRemoteMessage'
import { hasPendingNotification, openPendingNotification } from './pendingNotification'
import { type PushTargets, providePushTargets } from './pushTargets'

const mission = vi.fn()
const shown = vi.fn()
const notifications = new LocalNotificationService()
notifications.init({ show: shown, tapped: () => {} })
registry.singleton(LocalNotificationService, notifications)
providePushTargets(async () => ({ mission }) as unknown as PushTargets)

const messageFor = (receiver_id?: number, mission_id = 7) => ({
  body: JSON.stringify({ feature_id: 'MISSION_leader_assignment', receiver_id, mission_id }),
})
const signIn = (employeeId: number) =>
  Object.assign(SessionStore.begin(), { user: new UserInfo({ employeeId }), loginScreenShowing: false })

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  shown.mockReturnValue(() => true)
  vi.spyOn(Logger, 'debug').mockReturnValue()
})
afterEach(() => vi.useRealTimers())

test.each([1001, undefined])('a tapped message for %s opens at once, and only once', async (receiver) => {
  signIn(1001)
  const opened = onNotificationTapped(JSON.stringify(messageFor(receiver)))
  await vi.runAllTimersAsync()
  await opened
  expect(mission).toHaveBeenCalledExactlyOnceWith({ id: 7, indexTabSelected: 1 })
  await openPendingNotification()
  expect(mission).toHaveBeenCalledOnce()
})

test.each([
  ['can not be opened', async () => Promise.reject(new TypeError('Failed to fetch'))],
  ['the person does not want to open yet', async () => ({ mission: async () => false })],
])('the banner of a message that %s appears again, and opens with another tap', async (_, load) => {
  signIn(1001)
  const data = messageFor(1001)
  await handleRemoteMessage({ data, notification: { title: 'A', text: 'B' }, arrival: 'foreground' })
  shown.mockClear()
  providePushTargets(load as () => Promise<never>)
  const payload = JSON.stringify(data)
  void onNotificationTapped(payload)
  await vi.runAllTimersAsync()
  expect(shown).toHaveBeenCalledExactlyOnceWith({ title: 'A', text: 'B', payload })
  providePushTargets(async () => ({ mission }) as unknown as PushTargets)
  void onNotificationTapped(payload)
  await vi.runAllTimersAsync()
  expect(mission).toHaveBeenCalledOnce()
  expect(shown).toHaveBeenCalledOnce()
})

test('a message opens only after the call that the person waits for', async () => {
  signIn(1001)
  const answer = new LateAnswer<void>()
  void whileBusy(() => answer.promise)
  void onNotificationTapped(JSON.stringify(messageFor(1001)))
  await vi.runAllTimersAsync()
  expect(mission).not.toHaveBeenCalled()
  answer.resolve()
  await vi.runAllTimersAsync()
  expect(mission).toHaveBeenCalledOnce()
})

test('a message waits for its receiver, even if others sign in before', async () => {
  SessionStore.begin()
  await handleRemoteMessage({ data: messageFor(1002), arrival: 'opened' })
  signIn(1001)
  expect(hasPendingNotification()).toBe(false)
  await openPendingNotification()
  expect(mission).not.toHaveBeenCalled()

  signIn(1002)
  expect(hasPendingNotification()).toBe(true)
  void openPendingNotification()
  await vi.runAllTimersAsync()
  expect(mission).toHaveBeenCalledOnce()
})

test('nothing opens when the person signs out meanwhile', async () => {
  signIn(1001)
  void handleRemoteMessage({ data: messageFor(1001), arrival: 'opened' })
  SessionStore.begin()
  await vi.runAllTimersAsync()
  expect(mission).not.toHaveBeenCalled()
})

test.each([1001, undefined])(
  'a message for %s that arrives while a person uses the application is only shown',
  async (receiver) => {
    signIn(1001)
    const data = messageFor(receiver)
    await handleRemoteMessage({ data, notification: { title: 'A', text: 'B' }, arrival: 'foreground' })
    expect(shown).toHaveBeenCalledExactlyOnceWith({ title: 'A', text: 'B', payload: JSON.stringify(data) })
    expect(hasPendingNotification()).toBe(false)
  },
)

test.each([
  ['{"receiver_id":1001,"mission_id":"seven"}', 1],
  ['{"receiver_id":1002,"mission_id":"seven"}', 0],
  ['{"receiver_id":1002,"mission', 0],
])('a message with the damaged body %s is only shown to its receiver', async (body, times) => {
  signIn(1001)
  const data = { body }
  const notification = { title: 'A', text: 'B' }
  await expect(handleRemoteMessage({ data, notification, arrival: 'foreground' })).rejects.toThrow()
  expect(shown).toHaveBeenCalledTimes(times)
})

test('a request to sign that names no receiver is neither shown nor opened', async () => {
  vi.spyOn(navigation, 'resetTo').mockResolvedValue()
  signIn(1001)
  const data = { body: JSON.stringify({ feature_id: 'VAN_BAN_CHO_XAC_THUC', challenge: 'C', trace_id: 'T' }) }
  const notification = { title: 'Xác thực ký', text: 'Quyết định kỷ luật' }
  for (const arrival of ['foreground', 'initial'] as const) {
    await handleRemoteMessage({ data, notification, arrival })
  }
  expect([shown.mock.calls.length, hasPendingNotification()]).toEqual([0, false])
})

test('answering a request closes its banner, and no other one', async () => {
  signIn(1001)
  const closed: string[] = []
  shown.mockImplementation(
    ({ title }) =>
      () =>
        closed.push(title),
  )
  for (const [title, said] of [
    ['newer', { mission_id: 'seven' }],
    ['other', { trace_id: 'T-1' }],
    ['answered', { trace_id: 'T-2' }],
  ] as const) {
    const data = { body: JSON.stringify(said) }
    await handleRemoteMessage({ data, notification: { title, text: '' }, arrival: 'foreground' }).catch(
      () => {},
    )
  }
  requestAnswered('T-2')
  expect(closed).toEqual(['answered'])
})

test('the message that started the application waits for a new main screen', async () => {
  const reset = vi.spyOn(navigation, 'resetTo').mockResolvedValue()
  signIn(1001)
  await handleRemoteMessage({ data: messageFor(1001), arrival: 'initial' })
  expect(reset).toHaveBeenCalledExactlyOnceWith('/MainScreen')
  expect(hasPendingNotification()).toBe(true)
})
