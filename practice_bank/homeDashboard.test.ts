import { expect, test } from 'vitest'
import { homeDashboard } from '../src/shared/home/HomeDashboardController'
import { startTestBank } from './testBank'

const bank = startTestBank()

test('the late report of an earlier day is dropped, and a day without a report shows none', async () => {
  await bank.signIn('quan.trinh')
  const dashboard = homeDashboard()
  const report = () => dashboard.report.state.value
  await dashboard.reportDayChosen(null)
  const groups = report()?.organGroups ?? []
  expect(groups).toHaveLength(8)
  await bank.replies({ path: 'report-note/v1.0/count', delay: 300 })
  const left = dashboard.reportDayChosen(new Date('2024-03-02T00:00'))
  expect(report()).toBe(null)
  await dashboard.reportDayChosen(new Date('2024-03-04T00:00'))
  await left
  expect(report()?.reportDate).toBe('2024-03-04')

  // There are no reports on Sundays.
  await dashboard.reportDayChosen(new Date('2024-03-03T00:00'))
  expect(report()?.reportDate).toBe('')
  expect(report()?.organGroups.map(({ name, count }) => [name, count])).toEqual(
    groups.map(({ name }) => [name, 0]),
  )
})

test('people who choose a day see the card of its report, and the report stays if reloading fails', async () => {
  await bank.signIn('quan.trinh')
  const dashboard = homeDashboard()
  const never = { path: 'report-note/v1.0/count', reply: { errorCode: '000', data: '{}' } }
  await bank.replies(never)
  await dashboard.reportDayChosen(null)
  expect(dashboard.state.hasReport).toBe(false)
  const day = new Date('2024-03-04T00:00')
  await dashboard.reportDayChosen(day)
  const found = dashboard.report.state
  await bank.replies({ ...never, status: 500 })
  expect(await dashboard.homePulled()).toBe(false)
  expect(dashboard.state).toMatchObject({ reportDay: day, hasReport: true })
  expect(dashboard.report.state).toEqual(found)
  await bank.replies(never)
  await dashboard.homePulled()
  expect(dashboard.state).toMatchObject({ reportDay: null, hasReport: false })
})
