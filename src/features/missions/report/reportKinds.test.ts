import { expect, test } from 'vitest'
import { CommentFile } from '../../../services/files/CommentFile'
import { ProgressEntry } from '../../../services/missions/ProgressEntry'
import { firstOf } from '../../../shared/forms/faults'
import {
  isKept,
  progressReport,
  type ReportStatus,
  type ReportValues,
  reportFaults,
  reportValues,
} from './reportKinds'

const day = new Date(2030, 2, 9)

test.each<[ReportStatus, Partial<ReportValues>, string | undefined]>([
  [2, {}, 'progress_specific'],
  [2, { period: 0 }, 'content_processing'],
  [2, { period: 0, actionProcessing: 'x' }, undefined],
  [3, {}, 'actual_complete_date'],
  [3, { actualCompleteDate: day, action: '  ' }, 'content_finish'],
  [5, { reason: 'x' }, 'difficulty'],
  [5, { reason: 'x', difficult: 'x', propose: 'x' }, undefined],
  [7, { newDeadline: day }, 'base'],
  [7, { newDeadline: day, reason: 'x', difficult: 'x' }, 'content_processing'],
])('a report of status %i with %j lacks %s', (status, changes, label) => {
  const fault = firstOf(reportFaults(status, { ...reportValues(), ...changes }))
  expect(fault?.[0]).toBe(label)
})

test('sends all texts, but only the days and numbers that belong to the status', () => {
  const entry = ProgressEntry.fromJson({ period: 3, newDeadline: '2030-03-09', reason: ' x ' })
  const sent = (status: ReportStatus) =>
    progressReport({ missionId: 7, missionProcessId: 1, status }, reportValues(entry))
  expect(sent(2)).toMatchObject({ period: 3, dateComplete: '', actualCompleteDate: '', reason: ' x ' })
  expect(sent(7)).toMatchObject({ period: null, dateComplete: '2030-03-09T00:00:00.000000000' })
})

test('a lost correction is noticed, however small it was', () => {
  const entry = ProgressEntry.fromJson({
    status: 2,
    period: 3,
    actionProcessing: 'Đang làm',
    fileMissionDetails: [{ fileName: 'a.pdf', filePath: '/1' }],
    sourceMapDocument: [{ documentId: 5011, name: 'x' }],
  })
  const values = reportValues(entry)
  const isSent = (changes: Partial<ReportValues>) =>
    isKept(entry, progressReport({ missionId: 7, missionProcessId: 1, status: 2 }, { ...values, ...changes }))
  expect(isSent({})).toBe(true)
  expect([
    isSent({ period: 4 }),
    isSent({ strNote: 'x' }),
    isSent({ documents: [] }),
    isSent({ files: [] }),
    // A different file with the same name.
    isSent({ files: [new CommentFile({ fileName: 'a.pdf', path: '/2' })] }),
  ]).toEqual([false, false, false, false, false])
})
