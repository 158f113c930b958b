import { afterEach, expect, test, vi } from 'vitest'
import { checkClock } from '../../../platform/deviceClock'
import { verificationSecondsLeft } from './secondsLeft'

afterEach(() => void vi.useRealTimers())

test.each(['UTC', 'Asia/Kolkata', 'Asia/Ho_Chi_Minh'])('a request stays open equally long in %s', (zone) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: Date.parse('2024-03-05T07:00:00Z') })
  const left = ['14:00:00', '13:58:00.123', '13:57:00', '12:00:00', '14:05:00'].map((time) =>
    verificationSecondsLeft(`2024-03-05T${time}`),
  )
  expect(left).toEqual([180, 60, 0, 0, 180])
  expect(verificationSecondsLeft('')).toBe(0)
})

test('a request stays open even if the clock of the device is ahead', () => {
  vi.useFakeTimers({ now: Date.parse('2024-03-05T07:07:00Z') })
  const reply = (date: string) => new Response('', { headers: { Date: date } })
  checkClock(Date.now(), reply('Tue, 05 Mar 2024 07:00:00 GMT'))
  expect(verificationSecondsLeft('2024-03-05T14:00:00')).toBeGreaterThan(175)
  checkClock(Date.now(), reply('Tue, 05 Mar 2024 07:07:09 GMT'))
  expect(verificationSecondsLeft('2024-03-05T14:05:00')).toBe(60)
})
