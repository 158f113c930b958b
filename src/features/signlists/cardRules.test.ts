import { afterEach, expect, test, vi } from 'vitest'
import { cardKind, colorOfType, sentSince, timeLeft } from './cardRules'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

const now = new Date('2026-03-10T12:00:00')

test.each([
  ['2026-03-07T12:00:00', '07/03/2026 (Đã trình 3 ngày, 0 giờ, 0 phút)', false],
  ['2026-03-07T11:59:59', '07/03/2026 (Đã trình 3 ngày, 0 giờ, 0 phút)', true],
  ['2026-03-09T09:55:00', '09/03/2026 (Đã trình 1 ngày, 2 giờ, 5 phút)', false],
])('tells how long ago a text was sent: %s', (sendDate, text, isLate) => {
  expect(sentSince(sendDate, now)).toEqual({ text, isLate })
})

test.each(['Asia/Ho_Chi_Minh', 'Europe/Berlin', 'America/Los_Angeles'])(
  'counts a minute correctly on a device in the time zone %s',
  (zone) => {
    vi.stubEnv('TZ', zone)
    vi.useFakeTimers({ now: Date.parse('2026-03-10T09:01+07:00') })
    expect(sentSince('2026-03-10T09:00:00')?.text).toMatch('0 ngày, 0 giờ, 1 phút')
  },
)

test('returns nothing for a missing or unreadable date', () => {
  expect([sentSince(''), sentSince('hôm qua')]).toEqual([null, null])
})

const ahead = '2026-03-11T08:00:00'
test.each([
  [{ remainingTime: 90, priorityId: 5 }, ['remaining', '1.5', 'orange']],
  [{ remainingTime: 241, priorityId: 4 }, ['remaining', '4.02', 'ink']],
  [{ remainingTime: 960, priorityId: 3 }, ['remaining', '16', 'orange']],
  [{ remainingTime: 961, priorityId: 3 }, ['remaining', '16.02', 'ink']],
  [{ remainingTime: 1440, priorityId: 7 }, ['remaining', '24', 'orange']],
  [{ remainingTime: 1440, priorityId: 8 }, ['remaining', '24', 'ink']],
  [{ remainingTime: 125, priorityId: 8, deadlineDate: '2026-03-10T11:00:00' }, ['overdue', '2.08', 'red']],
  [{ remainingTime: 90, priorityId: 5, state: 4 }, ['remaining', '1.5', 'ink']],
  [{ remainingTime: 90, priorityId: 5, deadlineDate: null }, ['remaining', '1.5', 'orange']],
  [{ remainingTime: -1, priorityId: 5 }, null],
  [{ remainingTime: null, priorityId: 5 }, null],
])('the time left of %o', (text, shown) => {
  const time = timeLeft({ deadlineDate: ahead, state: 0, ...text }, now)
  expect(time && [time.label, time.hours, time.color]).toEqual(shown)
})

test.each([
  [0, 0, 'draft'],
  [0, 2, 'written'],
  [2, 4, 'promulgation'],
  [1, 2, 'done'],
  [7, 4, 'done'],
  [3, 1, 'toDo'],
])('tab %i shows state %i as %s', (tabId, state, kind) => {
  expect(cardKind(tabId, state)).toBe(kind)
})

test.each([
  [1, -10, 'red'],
  [1, -99, 'orange'],
  [3, 10, 'orange'],
  [3, 92, 'ink'],
  [8, 1, 'green'],
])('in tab %i, the line of part %i is %s', (tabId, state, color) => {
  expect(colorOfType({ tabId, states: [state] })).toBe(color)
})
