import { addDays, startOfDay } from 'date-fns'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import {
  daysAgo,
  formatDate,
  formatDateText,
  formatDayBound,
  formatListDate,
  formatShortDate,
  formatTimeRange,
  parseDateText,
  parseDateTimeOrNow,
  tryParseDateTime,
} from './dates'

const now = new Date(2024, 2, 5, 14, 30, 9)
beforeEach(() => void vi.useFakeTimers({ now, toFake: ['Date'] }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test.each([
  ['dd/MM/yyyy', '05/03/2024'],
  ['HH:mm - dd/MM/yyyy', '14:30 - 05/03/2024'],
  ['yyyy-MM-ddTHH:mm:ss', '2024-03-05T14:30:09'],
])('%s is written as %s', (pattern, text) => {
  expect(formatDate(pattern, now)).toBe(text)
})

test.each([
  ['2024-12-31T23:59:00', '31/12'],
  ['2023-12-31T23:59:00', '31/12/2023'],
  ['', ''],
])('"%s" is shown in a list as "%s"', (text, shown) => {
  expect(formatShortDate(text)).toBe(shown)
})

test.each([
  ['2024-03-05T23:59:00', '23:59'],
  ['2024-03-05T23:59:00Z', '23:59'],
  ['2024-03-04T23:59:00', '04/03'],
  ['2023-03-05T23:59:00', '05/03/2023'],
  ['', ''],
])('"%s" is shown in a list to sign as "%s"', (text, shown) => {
  vi.stubEnv('TZ', 'Asia/Ho_Chi_Minh')
  vi.setSystemTime(new Date(2024, 2, 5))
  expect(formatListDate(text)).toBe(shown)
})

test('a range of times needs both of them', () => {
  expect(formatTimeRange('2024-03-05T08:30:00', '2024-03-05T10:00:00')).toBe('08:30 - 10:00')
  expect(formatTimeRange('2024-03-05T08:30:00', 'later')).toBe('')
})

test('a range of days ends a minute before midnight', () => {
  expect(formatDayBound(now)).toBe('2024-03-05T00:00:00.000000000')
  expect(formatDayBound(now, { isEnd: true })).toBe('2024-03-05T23:59:00.000000000')
})

test('a day ago is 24 hours ago', () => {
  expect(now.getTime() - daysAgo(89).getTime()).toBe(89 * 86_400_000)
})

describe.each(['America/Los_Angeles', 'Asia/Ho_Chi_Minh'])('on a device in %s', (zone) => {
  beforeEach(() => void vi.stubEnv('TZ', zone))

  test.each([
    ['2024-03-05', '00:00 05/03/2024'],
    ['20240305', '00:00 05/03/2024'],
    ['2024-03-05T14:07:00', '14:07 05/03/2024'],
    ['2024-03-05 14:07:00.000000000', '14:07 05/03/2024'],
    ['20240305T1407', '14:07 05/03/2024'],
    ['2024-03-05T23:30:00Z', '23:30 05/03/2024'],
    ['2024-03-05T23:30:00.5 +07:00', '16:30 05/03/2024'],
    ['2024-03-05T23:30-0330', '03:00 06/03/2024'],
    ['2024-02-29T05+07', '22:00 28/02/2024'],
  ])('%s shows as %s', (text, shown) => {
    expect(formatDateText('HH:mm dd/MM/yyyy', text)).toBe(shown)
  })
})

test('a date with a zone stays the right instant, also after a calculation', () => {
  const date = tryParseDateTime('2024-03-05T23:30:00.123456+07:00')
  expect(date?.toISOString()).toBe('2024-03-05T16:30:00.123Z')
  expect(date && startOfDay(addDays(date, 1)).toISOString()).toBe('2024-03-06T00:00:00.000Z')
})

test.each([
  '',
  'abc',
  '05/03/2024',
  '2024-3-5',
  '2024-03-05Z',
  '2024-03-05T',
  '2024-03-05T14:07:00 ',
  '2024-13-01',
  '2024-02-30',
  '2024-03-05T24:00',
])('"%s" is no date', (text) => {
  expect(tryParseDateTime(text)).toBeNull()
  expect(formatDateText('dd/MM/yyyy', text)).toBe('')
  expect(parseDateTimeOrNow(text)).toEqual(now)
})

test('a missing text is no date', () => {
  expect(parseDateTimeOrNow(null)).toBeNull()
  expect(parseDateText(undefined)).toBeNull()
  expect(formatDateText('dd/MM/yyyy', null)).toBe('')
})

test.each([
  ['05/03/2023', undefined, new Date(2023, 2, 5)],
  ['2023-03-05', 'yyyy-MM-dd', new Date(2023, 2, 5)],
  ['08:05 05/03/2023', 'HH:mm dd/MM/yyyy', new Date(2023, 2, 5, 8, 5)],
  ['2023-03-05', undefined, now],
  ['31/02/2023', undefined, now],
])('%s read by the pattern %s', (text, pattern, date) => {
  expect(parseDateText(text, pattern)).toEqual(date)
})
