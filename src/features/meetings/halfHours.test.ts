import { expect, test } from 'vitest'
import { halfHourNames, halfHoursIn } from './halfHours'

test.each([
  ['08:15', '09:00', ['08:30']],
  ['09:00', '10:00', ['09:00', '09:30']],
  ['12:00', '13:30', []],
  ['11:30', '14:00', ['11:30', '13:30']],
  ['07:00', '08:00', []],
])('a meeting from %s to %s takes %j', (start, end, expected) => {
  const taken = [{ startTime: `2024-03-05T${start}:00`, endTime: `2024-03-05T${end}:00` }]
  const isTaken = halfHoursIn(new Date(2024, 2, 5), taken)
  expect(halfHourNames.filter((_, index) => isTaken[index])).toEqual(expected)
  expect(halfHoursIn(new Date(2024, 2, 6), taken)).not.toContain(true)
})
