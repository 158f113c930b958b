import { expect, test, vi } from 'vitest'
import { HomeDashboardController } from '../src/shared/home/HomeDashboardController'
import { startTestBank } from './testBank'

// The page goes by the bank's day.
vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T09:00') })
const bank = startTestBank()

async function openHome(userName: string) {
  await bank.signIn(userName)
  const dashboard = HomeDashboardController.ofSession()
  await dashboard.homeOpened()
  return dashboard
}

const refusal = { errorCode: '500', message: 'Lỗi', data: null }

test('a figure that fails leaves the others alone, and comes with the next pull', async () => {
  await bank.replies({ path: 'text/v1.0/sla/count-text', reply: refusal })
  await bank.replies({
    path: 'sign/v1.0/home/text-count-v2',
    reply: { errorCode: '000', data: '{"waitingApproval":"7"}' },
  })
  const dashboard = await openHome('quan.trinh')
  const { slaTextCounts, textCounts, supportTextCounts, slaChart, documentCounts } = dashboard.state
  expect([slaTextCounts, textCounts]).toEqual([null, null])
  expect(supportTextCounts?.textUnsigned).toBeGreaterThan(0)
  expect(slaChart?.slaStandard).toBe(85)
  expect(documentCounts.unreadDocument).toBeGreaterThan(99)

  expect(await dashboard.refreshRequested()).toBe(true)
  expect(dashboard.state.slaTextCounts?.isShown).toBe(true)
  expect(dashboard.state.textCounts?.waitingApproval).toBeGreaterThan(0)
})

test('without a connection the figures stay; only the documents to handle fall to 0', async () => {
  const dashboard = await openHome('quan.trinh')
  const before = dashboard.state
  expect(before.forthcomingCount).toBeGreaterThan(0)
  const cut = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
  expect(await dashboard.refreshRequested()).toBe(false)
  cut.mockRestore()
  expect(dashboard.state).toEqual({ ...before, forthcomingCount: 0 })
})

test('only leaders and assistants ask about each other, and the schedule only who sees it', async () => {
  await openHome('thuy.vu')
  expect(await bank.requests('sign/v1.0/home/text-count-v2/support')).toEqual([])
  expect(await bank.requests('calendar/v1.0/vacation/count')).toEqual([])
})

test('figures of a day that was left are dropped, and a day without a report has none', async () => {
  const dashboard = await openHome('quan.trinh')
  const { organGroups } = dashboard.state.reportEntry
  expect(organGroups).toHaveLength(8)
  await bank.replies({ path: 'report-note/v1.0/count', delay: 300 })
  const left = dashboard.homeReportDateChanged(new Date('2024-03-02T00:00'))
  expect(dashboard.state.reportEntry.reportReceiver).toBe(0)
  await dashboard.homeReportDateChanged(new Date('2024-03-04T00:00'))
  await left
  expect(dashboard.state.reportEntry.reportDate).toBe('2024-03-04')

  // A Sunday.
  await dashboard.homeReportDateChanged(new Date('2024-03-03T00:00'))
  const { reportEntry } = dashboard.state
  expect(reportEntry.reportDate).toBe('')
  expect(reportEntry.organGroups.map(({ name, count }) => [name, count])).toEqual(
    organGroups.map(({ name }) => [name, 0]),
  )
})

test('only the present week has news, and a week that can not be had has no entries', async () => {
  const dashboard = await openHome('mai.duong')
  expect(dashboard.state.vacationTotal).toBeGreaterThan(0)
  expect(dashboard.state.vacationCreated).toBeGreaterThan(0)
  await dashboard.weekSelected(new Date('2024-03-14T09:00'))
  expect(dashboard.state.vacationTotal).toBeGreaterThan(0)
  expect(dashboard.state.vacationCreated).toBe(0)
  await bank.replies({ path: 'calendar/v1.0/vacation/count', reply: refusal })
  await dashboard.weekSelected(new Date('2024-03-21T09:00'))
  expect(dashboard.state.vacationTotal).toBe(0)
  // Monday, before the hour at which the week was opened.
  await dashboard.weekSelected(new Date('2024-03-04T23:00'))
  expect(dashboard.state.vacationCreated).toBeGreaterThan(0)
})
