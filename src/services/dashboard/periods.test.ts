import { expect, test } from 'vitest'
import { formatDate } from '../../models/dates'
import { periodOf } from './periods'

test.each([
  [1, '2026-03-10', '2026-01-01 00:00:00', '2026-06-30 23:59:59'],
  [2, '2026-03-31', '2025-07-01 00:00:00', '2025-12-31 23:59:59'],
  [3, '2026-01-31', '2025-01-01 00:00:00', '2025-06-30 23:59:59'],
  [1, '2026-08-31', '2026-07-01 00:00:00', '2026-12-31 23:59:59'],
  [2, '2026-08-31', '2026-01-01 00:00:00', '2026-06-30 23:59:59'],
])('period %i on %s begins %s and ends %s', (number, today, start, end) => {
  const period = periodOf(number, new Date(`${today}T09:00`))
  expect([period.start, period.end].map((date) => formatDate('yyyy-MM-dd HH:mm:ss', date))).toEqual([
    start,
    end,
  ])
  expect(period.year).toBe(Number(start.slice(0, 4)))
})
