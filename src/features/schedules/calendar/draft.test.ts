import { expect, test } from 'vitest'
import { VacationWorkEntry } from '../../../services/schedules/VacationWork'
import { firstOf } from '../../../shared/forms/faults'
import {
  draftOf,
  type EntryDraft,
  emptyDraft,
  entryFaults,
  isSavedAs,
  requestOf,
  warningAfter,
} from './draft'

const entry = new VacationWorkEntry({
  ...{ calendarVacationWorkId: 31, employeeId: 1005, employeeFullName: 'A', content: 'B', location: 'C' },
  startDate: new Date('2024-06-03T00:00'),
  endDate: new Date('2024-06-03T23:59'),
})
const draft = draftOf(entry)
const earlier = new Date(2024, 5, 2)

test.each<[Partial<EntryDraft>, ReturnType<typeof firstOf>]>([
  [emptyDraft, ['boss', 'not_empty']],
  [{ content: ' ', startDate: null }, ['content', 'not_empty']],
  [{ startDate: null, endDate: null }, ['work_start', 'not_empty']],
  [{ endDate: null, location: '' }, ['work_end', 'not_empty']],
  [{ endDate: earlier, endTime: '12:00', location: '' }, 'start_day_too_late'],
  [{ startTime: '13:30', endTime: '12:00', location: '' }, 'start_time_too_late_to_save'],
  [{ location: ' ' }, ['location', 'not_empty']],
  [{ startTime: '13:30', endTime: '13:00' }, 'start_time_too_late_to_save'],
  [{ startDate: earlier, startTime: '13:30', endTime: '12:00' }, null],
])('with %j the first fault is %j', (changes, fault) => {
  expect(firstOf(entryFaults({ ...draft, ...changes }))).toEqual(fault)
})

test.each<[Partial<EntryDraft>, Partial<EntryDraft>, string | null]>([
  [{ startDate: new Date(2024, 5, 4) }, {}, 'start_day_too_late'],
  [{ endDate: earlier }, {}, 'end_day_too_early'],
  [{ startTime: '13:30' }, { endDate: earlier }, null],
  [{ startTime: '13:30' }, { endTime: '12:00' }, 'start_time_too_late'],
  [{ endTime: '12:00' }, { startTime: '13:30' }, 'end_time_too_early'],
  [{ content: 'D' }, { startTime: '13:30', endTime: '12:00' }, null],
])('picking %j in a form with %j warns of %j', (changes, others, warning) => {
  expect(warningAfter(changes, { ...draft, ...others, ...changes })).toBe(warning)
})

test('keeps the day and time of an entry that came with a time zone', () => {
  const { startDate, startTime } = draftOf(VacationWorkEntry.fromJson({ startDate: '2024-06-03T08:00:00Z' }))
  expect([startDate, startTime]).toEqual([new Date(2024, 5, 3), '08:00'])
})

test('an entry in the evening can be changed without choosing another time', () => {
  const times = { startDate: new Date('2024-06-03T17:45'), endDate: new Date('2024-06-03T23:59') }
  const evening = draftOf(entry.with(times))
  expect(firstOf(entryFaults(evening))).toBeNull()
  expect(requestOf(evening, 31)).toMatchObject({ startTime: '17:45', endTime: '23:59' })
})

test('recognises a saved entry, also one with whole days', () => {
  const request = requestOf(draft, 31)
  expect(request).toMatchObject({ startTime: '08:00', endTime: '17:30', employeeId: 1005 })
  expect(isSavedAs(request)(entry)).toBe(true)
  expect(isSavedAs(requestOf(draft, null))(entry)).toBe(true)
  expect(isSavedAs(requestOf(draft, 32))(entry)).toBe(false)
  expect(isSavedAs(requestOf({ ...draft, startTime: '13:30' }, 31))(entry)).toBe(false)
})
