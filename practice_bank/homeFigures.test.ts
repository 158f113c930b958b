import { expect, test, vi } from 'vitest'
import { PageRequest } from '../src/models/paging'
import { RemoteCaRepository } from '../src/services/certificates/RemoteCaRepository'
import { DashboardRepository } from '../src/services/dashboard/DashboardRepository'
import { emptyFilter, searchBody } from '../src/services/documents/DocumentFilterValues'
import { DocumentRepository } from '../src/services/documents/DocumentRepository'
import { ReportRepository } from '../src/services/reports/ReportRepository'
import { VacationRepository } from '../src/services/schedules/VacationRepository'
import { startTestBank } from './testBank'

// The page must have the same date as the bank.
vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T09:00') })
const bank = startTestBank()

test("the number of unread documents matches the list, and skipped ones don't count", async () => {
  await bank.signIn('anna.b')
  const dashboard = new DashboardRepository()
  const documents = new DocumentRepository()
  const unread = searchBody({
    keyword: '',
    documentTypeId: 1,
    groupId: null,
    filter: { ...emptyFilter(), readStatusId: 0 },
  })
  const { total, rows } = await documents.searchDocuments(new PageRequest(), unread)
  expect(await dashboard.countDocument()).toMatchObject({ unreadDocument: total })
  await documents.sendToFolder(6, [rows[0]?.documentInStaffId ?? 0])
  expect(await dashboard.countDocument()).toMatchObject({ unreadDocument: (total ?? 0) - 1 })
})

test.each([
  ['hung.dinh', 2, true],
  ['hung.dinh', 1, false],
  ['quan.trinh', 1, true],
  ['thuy.vu', 1, false],
] as const)('%s may ask for the support counts %i: %s', async (userName, type, isAllowed) => {
  await bank.signIn(userName)
  const answer = await new DashboardRepository().countTextsSupport(type).then(Boolean, () => false)
  expect(answer).toBe(isAllowed)
})

test('only its authors and receivers can read a report', async () => {
  const reports = new ReportRepository()
  await bank.signIn('phuong.do')
  const [leader] = await reports.getSelectedLeaderReport(new Date(2024, 2, 5))
  const everything = {
    date: null,
    leaderId: null,
    keyword: '',
    onlyImportant: false,
    textGroupId: null,
    organGroupId: null,
  }
  const lines = () =>
    reports.getReportNoteList(new PageRequest(), { ...everything, reportId: leader?.reportId ?? 0 })
  expect((await lines()).listReport.totalElements).toBeGreaterThan(8)
  await bank.signIn('anna.b')
  await expect(lines()).rejects.toThrow()
  expect((await reports.getReportNoteCount(null)).reportDate).toBe('')
})

test('only people who keep or see the schedule get its count', async () => {
  const monday = new Date('2024-03-04')
  await bank.signIn('tam.ly')
  expect((await new VacationRepository().count(monday)).total).toBeGreaterThan(0)
  await bank.signIn('anna.b')
  await expect(new VacationRepository().count(monday)).rejects.toThrow()
})

test.each([
  ['thuy.vu', []],
  ['anna.b', ['Remote CA']],
  ['hung.dinh', ['Viettel Cloud CA', 'Remote CA', 'Remote CA']],
])('%s has the certificates %j', async (userName, kinds) => {
  await bank.signIn(userName)
  expect((await new RemoteCaRepository().getCertificates()).all.map(({ simType }) => simType)).toEqual(kinds)
})
