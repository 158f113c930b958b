import { afterEach, expect, test, vi } from 'vitest'
import { verificationSecondsLeft } from './secondsLeft'

afterEach(() => void vi.useRealTimers())

test.each(['UTC', 'Asia/Kolkata', 'Asia/Ho_Chi_Minh'])('a request waits as long in %s', (zone) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ now: Date.parse('2024-03-05T07:00:00Z') })
  const left = ['14:00:00', '13:58:00.123', '13:57:00', '12:00:00', '14:05:00'].map((time) =>
    verificationSecondsLeft(`2024-03-05T${time}`),
  )
  expect(left).toEqual([180, 60, 0, 0, 180])
  expect(verificationSecondsLeft('')).toBe(0)
})
