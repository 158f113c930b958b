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
  const { slaTextCounts, textCounts, supportTextCounts, slaChart, documentCounts } = dashboard
  expect([slaTextCounts, textCounts].map(({ state }) => state)).toMatchObject([
    { status: 'failed', value: null },
    { status: 'failed', value: null },
  ])
  expect(supportTextCounts.state.value?.textUnsigned).toBeGreaterThan(0)
  expect(slaChart.state.value?.slaStandard).toBe(85)
  expect(documentCounts.state.value?.unreadDocument).toBeGreaterThan(99)

  expect(await dashboard.refreshRequested()).toBe(true)
  expect(dashboard.state.seesManagement).toBe(true)
  expect(textCounts.state.value?.waitingApproval).toBeGreaterThan(0)
})

test('without a connection the figures stay', async () => {
  const dashboard = await openHome('quan.trinh')
  const { forthcomingCount } = dashboard
  const before = forthcomingCount.state.value
  expect(before).toBeGreaterThan(0)
  const cut = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
  expect(await dashboard.refreshRequested()).toBe(false)
  cut.mockRestore()
  expect(forthcomingCount.state).toMatchObject({ status: 'failed', value: before })
})

test('only leaders and assistants ask about each other, and the schedule only who sees it', async () => {
  await openHome('thuy.vu')
  expect(await bank.requests('sign/v1.0/home/text-count-v2/support')).toEqual([])
  expect(await bank.requests('calendar/v1.0/vacation/count')).toEqual([])
})

test('figures of a day that was left are dropped, and a day without a report has none', async () => {
  const dashboard = await openHome('quan.trinh')
  const report = () => dashboard.report.state.value
  const groups = report()?.organGroups ?? []
  expect(groups).toHaveLength(8)
  await bank.replies({ path: 'report-note/v1.0/count', delay: 300 })
  const left = dashboard.homeReportDateChanged(new Date('2024-03-02T00:00'))
  expect(report()).toBe(null)
  await dashboard.homeReportDateChanged(new Date('2024-03-04T00:00'))
  await left
  expect(report()?.reportDate).toBe('2024-03-04')

  // A Sunday.
  await dashboard.homeReportDateChanged(new Date('2024-03-03T00:00'))
  expect(report()?.reportDate).toBe('')
  expect(report()?.organGroups.map(({ name, count }) => [name, count])).toEqual(
    groups.map(({ name }) => [name, 0]),
  )
})

test('only the present week has news, and a week that can not be had has no entries', async () => {
  const dashboard = await openHome('mai.duong')
  const vacations = () => dashboard.vacations.state.value
  expect(vacations()?.total).toBeGreaterThan(0)
  expect(vacations()?.created).toBeGreaterThan(0)
  await dashboard.weekSelected(new Date('2024-03-14T09:00'))
  expect(vacations()?.total).toBeGreaterThan(0)
  expect(vacations()?.created).toBe(0)
  await bank.replies({ path: 'calendar/v1.0/vacation/count', reply: refusal })
  await dashboard.weekSelected(new Date('2024-03-21T09:00'))
  expect(vacations()).toBe(null)
  // Monday, before the hour at which the week was opened.
  await dashboard.weekSelected(new Date('2024-03-04T23:00'))
  expect(vacations()?.created).toBeGreaterThan(0)
})
