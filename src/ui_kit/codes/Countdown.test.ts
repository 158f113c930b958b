import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Countdown } from './Countdown'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2024-03-05T23:59:00') })
})
afterEach(() => {
  vi.useRealTimers()
})

function started(seconds: number) {
  const countdown = new Countdown()
  const ended = vi.fn()
  countdown.onNotice(ended)
  countdown.start(seconds)
  return { countdown, ended }
}

test('counts whole seconds and ends once, at the moment and not before', () => {
  const { countdown, ended } = started(180)
  expect(countdown.state.secondsLeft).toBe(180)
  vi.advanceTimersByTime(1000)
  expect(countdown.state.secondsLeft).toBe(179)
  vi.advanceTimersByTime(178_999)
  expect(countdown.state.secondsLeft).toBe(1)
  expect(ended).not.toHaveBeenCalled()
  vi.advanceTimersByTime(60_000)
  expect(countdown.state.secondsLeft).toBe(0)
  expect(ended).toHaveBeenCalledOnce()
})

test('if the device sleeps past the end, the countdown ends when it wakes up', () => {
  const { countdown, ended } = started(180)
  vi.setSystemTime(new Date('2024-03-06T00:10:00'))
  vi.advanceTimersByTime(1000)
  expect(countdown.state.secondsLeft).toBe(0)
  expect(ended).toHaveBeenCalledOnce()
})

test('a countdown that starts again counts only the new time, and one that was stopped never ends', () => {
  const { countdown, ended } = started(5)
  vi.advanceTimersByTime(3000)
  countdown.start(60)
  vi.advanceTimersByTime(10_000)
  expect(countdown.state.secondsLeft).toBe(50)
  countdown.stop()
  vi.advanceTimersByTime(100_000)
  expect(countdown.state.secondsLeft).toBe(50)
  expect(ended).not.toHaveBeenCalled()
})
