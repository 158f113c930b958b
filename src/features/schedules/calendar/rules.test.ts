import { expect, test, vi } from 'vitest'
import {
  CalendarUser,
  VacationWorkComment,
  VacationWorkEntry,
} from '../../../services/schedules/VacationWork'
import { groupEntriesByEmployee, halfDayCount, newestFirst, shownTimes } from './rules'

test.each([
  ['2024-06-03T00:00', '2024-06-03T23:59', 1, '08:00 03/06/2024 - 17:30 03/06/2024'],
  ['2024-06-03T08:00', '2024-06-03T12:00', 0.5, '08:00 03/06/2024 - 12:00 03/06/2024'],
  ['2024-06-03T13:30', '2024-06-04T12:00', 1, '13:30 03/06/2024 - 12:00 04/06/2024'],
  ['2024-06-07T08:00', '2024-06-10T17:30', 4, '08:00 07/06/2024 - 17:30 10/06/2024'],
  ['2024-06-03T18:00', '2024-06-04T00:00', 1, '18:00 03/06/2024 - 17:30 04/06/2024'],
  ['2024-06-03T17:30', '2024-06-03T17:30', 0.5, '17:30 03/06/2024 - 17:30 03/06/2024'],
  ['2024-06-03T17:45', '2024-06-03T23:59', 0, '17:45 03/06/2024 - 23:59 03/06/2024'],
])('%s to %s are %d days', (start, end, days, text) => {
  const times = [new Date(start), new Date(end)] as const
  expect([halfDayCount(...times), shownTimes(...times).join(' - ')]).toEqual([days, text])
})

test('counts the days of an endless entry at once', () => {
  // Counting them one by one would take longer than a test may run.
  expect(halfDayCount(new Date(2026, 2, 10, 8), new Date(200_000, 2, 10, 17, 30))).toBe(72_308_520)
})

test('groups entries by leader and sorts them by their start; those without days come last', () => {
  const entry = (id: number, employeeId: number | null, start?: string) =>
    new VacationWorkEntry({
      calendarVacationWorkId: id,
      userDTO: new CalendarUser({ employeeId }),
      ...(start && { startDate: new Date(start), endDate: new Date('2024-06-09') }),
    })
  const entries = [
    entry(1, 7, '2024-06-05'),
    entry(2, 3),
    entry(3, 7),
    entry(4, null, '2024-06-03'),
    entry(5, 7, '2024-06-03'),
    new VacationWorkEntry({ calendarVacationWorkId: 6 }),
  ]
  const groups = groupEntriesByEmployee(entries).map((group) =>
    group.entries.map(({ calendarVacationWorkId }) => calendarVacationWorkId),
  )
  expect(groups).toEqual([[5, 1, 3], [2]])
})

test('a direction without a date counts as the newest', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-06-05') })
  const said = (commentContent: string, createDate: Date | null) =>
    new VacationWorkComment({ commentContent, createDate })
  const comments = [
    said('old', new Date('2024-06-03')),
    said('undated', null),
    said('new', new Date('2024-06-04')),
  ]
  expect(newestFirst(comments).map(({ commentContent }) => commentContent)).toEqual(['undated', 'new', 'old'])
})
