import { expect, test } from 'vitest'
import { clashes, slotOf, timeOn } from './timeRanges'

const at = (time: string) => new Date(`2024-03-05T${time}`)

test.each([
  ['10:00', '11:00', false],
  ['08:00', '09:00', false],
  ['09:30', '10:30', true],
  ['08:30', '09:30', true],
  ['08:00', '11:00', true],
  ['09:00', '09:30', true],
  ['09:30', '10:00', true],
  ['09:00', '10:00', true],
])('with 09:00 to 10:00 taken, %s to %s clashes: %s', (start, end, isRefused) => {
  const unreadable = { startTime: 'soon', endTime: null }
  // Some services write a time zone. It doesn't change the time that people see and choose.
  for (const zone of ['', 'Z']) {
    const nine = { startTime: `2024-03-05T09:00:00${zone}`, endTime: `2024-03-05T10:00:00${zone}` }
    expect(clashes([at(start), at(end)], [unreadable, nine])).toBe(isRefused)
  }
  expect(clashes([at(start), at(end)], [])).toBe(false)
})

test.each([
  ['14:28', '14:00'],
  ['14:29', '14:30'],
  ['23:45', '23:30'],
  ['00:00', '00:00'],
])('%s starts on the wheels as %s', (given, shown) => {
  expect(timeOn(new Date('2024-03-05T17:12:33'), slotOf(at(given)))).toEqual(at(shown))
})
