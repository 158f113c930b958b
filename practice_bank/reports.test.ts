import { expect, test } from 'vitest'
import { PageRequest } from '../src/models/paging'
import { EmployeeRepository } from '../src/services/people/EmployeeRepository'
import { ReportRepository } from '../src/services/reports/ReportRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()

const today = '2024-03-05'
const line = { documentId: 5051, code: '12/TB', title: 'Thông báo nghỉ lễ', comment: 'Gấp', isImportant: 1 }
const report = { leaderIds: [1007], receiverIds: [1005], reportDate: today, lines: [line] }
const comments = (id: number) => new ReportRepository().getReportComments(new PageRequest(), id)

test('a new report is added to that of the day, and its author, leader and receivers can read it', async () => {
  await bank.signIn('quan.trinh')
  const reports = new ReportRepository()
  const before = await reports.getReportNoteCount(today)
  await reports.saveReportNote(report)
  const after = await reports.getReportNoteCount(today)
  expect(after.reportReceiver).toBe(before.reportReceiver + 1)
  expect(after.reportNote).toBe(before.reportNote + 1)
  expect((await reports.findReportNotesByIds([5052, 5051])).map(({ comment }) => comment)).toEqual([
    null,
    'Gấp',
  ])
  const { employeeTo, employeeCC } = await reports.filterReportNotes()
  expect([...employeeTo, ...employeeCC].map(({ employeeId }) => employeeId)).toEqual([1007, 1005])
  await bank.signIn('hung.dinh')
  const leaders = await new ReportRepository().getSelectedLeaderReport(new Date(today))
  expect(leaders.map(({ leaderId }) => leaderId).sort()).toEqual([1005, 1007])
})

test.each([
  ['the leader of others', { leaderIds: [1005] }],
  ['no leader', { leaderIds: [] }],
  ['a receiver who may not read it', { receiverIds: [1001] }],
  ['a copy for the leader', { receiverIds: [1007] }],
  ['a future day', { reportDate: '2024-03-06' }],
  ['a document of others', { lines: [{ ...line, documentId: 5001 }] }],
])('the bank refuses a report with %s', async (_, fault) => {
  await bank.signIn('quan.trinh')
  await expect(new ReportRepository().saveReportNote({ ...report, ...fault })).rejects.toThrow()
})

test('only its leader can add directions to a report, and only its readers can see them', async () => {
  await bank.signIn('hanh.ta')
  expect((await comments(31)).total).toBe(25)
  await expect(new ReportRepository().commentReport(31, 'x')).rejects.toThrow()
  await bank.signIn('quan.trinh')
  await expect(comments(31)).rejects.toThrow()
})

test('people are returned in the requested order', async () => {
  await bank.signIn('quan.trinh')
  const users = await new EmployeeRepository().getUsers([1007, 1003, 1007])
  expect(users.map(({ employeeId }) => employeeId)).toEqual([1007, 1003, 1007])
})
