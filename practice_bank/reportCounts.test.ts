import { expect, test } from 'vitest'
import { ReportCountsController } from '../src/features/reports/day/ReportCountsController'
import type { ReportToOpen } from '../src/services/reports/ReportEntry'
import { ReportRepository } from '../src/services/reports/ReportRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()

async function openReport(given: Partial<ReportToOpen> = {}) {
  await bank.signIn('quan.trinh')
  const report = await new ReportRepository().getReportNoteCount(null)
  const counts = new ReportCountsController({ report, ...given })
  await counts.search.requested()
  return { report, counts }
}

const lastBody = async () => (await bank.requests('report-note/v1.0/get-list')).at(-1)?.body

test('the chosen leader stays when people choose another day', async () => {
  const { counts, report } = await openReport()
  expect(counts.lines.state.total).toBe(report.reportReceiver)
  const [, second] = counts.state.leaders
  await counts.search.requested({ filter: { leaderId: second?.leaderId } })
  expect(counts.state.leader).toEqual(second)
  expect(await lastBody()).toMatchObject({ reportId: second?.reportId })
  expect(counts.lines.state.rows[0]?.documentReportId).toBe(second?.reportId)
  await counts.search.requested({ filter: { date: new Date(2024, 2, 4) } })
  expect(counts.state.leader?.leaderId).toBe(second?.leaderId)
  expect(counts.state.leader?.reportId).not.toBe(second?.reportId)
})

test('filters are sent in the form that the service expects', async () => {
  const { counts, report } = await openReport({ onlyImportant: true })
  const reportId = counts.state.leader?.reportId
  const everything = { reportId, keyword: '', organGroupIds: null, textGroupIds: null }
  expect(await lastBody()).toEqual({ ...everything, isNote: 1 })
  expect(counts.lines.state.total).toBe(report.reportNote)
  const [group] = report.organGroups
  await counts.search.requested({ filter: { onlyImportant: false, organGroupId: group?.id ?? null } })
  expect(await lastBody()).toEqual({ ...everything, isNote: null, organGroupIds: [group?.id] })
  expect(counts.lines.state.total).toBe(group?.count)
})

test('for a day without a report, no lines are loaded', async () => {
  const { counts } = await openReport()
  await counts.search.requested({ filter: { date: new Date(2024, 2, 3) } })
  expect(counts.state.leader).toBeNull()
  expect(counts.lines.state).toMatchObject({ status: 'ready', rows: [], total: 0 })
  expect(await bank.requests('report-note/v1.0/get-list')).toHaveLength(1)
})

test('a refusal only means "no report" for a day that people have chosen', async () => {
  const refused = { path: 'report-note/v1.0/selected-leader', reply: { errorCode: '404' } }
  const { counts } = await openReport()
  await bank.replies(refused)
  await counts.search.requested({ filter: { date: new Date(2024, 2, 4) } })
  expect(counts.lines.state).toMatchObject({ status: 'ready', rows: [], total: 0 })
  await bank.replies({ ...refused, status: 500 })
  await counts.search.requested()
  expect(counts.lines.state.status).toBe('failed')
  await bank.replies(refused)
  expect((await openReport()).counts.lines.state.status).toBe('failed')
})
