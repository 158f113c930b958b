import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { eventBus } from './EventBus'
import { perSession, type Session, SessionStore, TokenReply } from './Session'
import { SessionExpired } from './SessionWatcher'

const tokens = {
  access_token: 'a',
  expires_in: 300,
  refresh_expires_in: 300,
  refresh_token: 'r',
  token_type: 'Bearer',
  session_state: 's',
  scope: 'profile',
}
const expired = vi.fn()
let session: Session

beforeEach(() => {
  vi.useFakeTimers()
  eventBus.on(SessionExpired, expired)
  session = SessionStore.begin()
  session.setTokens(TokenReply.fromJson(tokens))
})

afterEach(() => {
  vi.useRealTimers()
  expired.mockClear()
})

test.each(Object.keys(tokens))('a token reply without %s is rejected', (key) => {
  expect(() => TokenReply.fromJson({ ...tokens, [key]: undefined })).toThrow(key)
})

test('a token counts as expired 30 seconds early', () => {
  vi.advanceTimersByTime(269_999)
  expect(session.accessTokenIsValid).toBe(true)
  vi.advanceTimersByTime(1)
  expect(session.accessTokenIsValid).toBe(false)
})

test('nothing of a session is left for the next person', () => {
  const dispose = vi.fn()
  const list = perSession(() => ({ dispose }))
  const first = list()
  const release = vi.fn()
  expect(list(session)).toBe(first)
  session.own(release)
  session.watcher.restart()
  const next = SessionStore.begin()
  expect(dispose).toHaveBeenCalledOnce()
  expect(release).toHaveBeenCalledOnce()
  expect(session.ending.aborted).toBe(true)
  expect(vi.getTimerCount()).toBe(0)
  expect(list()).not.toBe(first)
  expect(next.accessToken).toBe('')
  // After the end of a session, `own` calls the function at once.
  session.own(release)
  session.watcher.restart()
  expect(release).toHaveBeenCalledTimes(2)
  expect(vi.getTimerCount()).toBe(0)
})

test('the session expires once, after the person has done nothing for the lifetime of a token', async () => {
  session.watcher.restart()
  await vi.advanceTimersByTimeAsync(200_000)
  session.watcher.restart()
  await vi.advanceTimersByTimeAsync(300_499)
  expect(expired).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  session.watcher.restart()
  await vi.advanceTimersByTimeAsync(1_000_000)
  expect(expired).toHaveBeenCalledOnce()
})

test('while a person is working, the bank gets a call from time to time', async () => {
  const told = vi.fn()
  session.watcher.tellBank = told
  const work = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      session.watcher.restart()
      await vi.advanceTimersByTimeAsync(1000)
    }
  }
  await work(60)
  expect(told).not.toHaveBeenCalled()
  session.loginScreenShowing = false
  await work(600)
  // The token lasts for 300 seconds. There is a call after each twentieth of that, every 15 seconds.
  expect(told.mock.calls.length).toBeGreaterThanOrEqual(39)
  expect(told.mock.calls.length).toBeLessThanOrEqual(41)
  told.mockClear()
  await vi.advanceTimersByTimeAsync(250_000)
  expect(told).not.toHaveBeenCalled()
  expect(expired).not.toHaveBeenCalled()
  session.isExpired = true
  await work(1)
  expect(told).not.toHaveBeenCalled()
})

test('if the session expires while a phone sleeps, people are told soon after, or at the first touch', async () => {
  session.watcher.restart()
  vi.setSystemTime(Date.now() + 3_600_000)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(expired).toHaveBeenCalledOnce()

  const next = SessionStore.begin()
  next.setTokens(TokenReply.fromJson(tokens))
  next.watcher.restart()
  vi.setSystemTime(Date.now() + 3_600_000)
  next.watcher.restart()
  await vi.advanceTimersByTimeAsync(0)
  expect(expired).toHaveBeenCalledTimes(2)
})

test('setting the clock back does not prolong the session', async () => {
  session.watcher.restart()
  vi.setSystemTime(Date.now() - 3_600_000)
  await vi.advanceTimersByTimeAsync(300_500)
  expect(expired).toHaveBeenCalledOnce()
})
