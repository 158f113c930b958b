import { expect, test } from 'vitest'
import { DashboardRepository } from '../src/services/dashboard/DashboardRepository'
import { MissionRepository } from '../src/services/missions/MissionRepository'
import { startTestBank } from './testBank'

const bank = startTestBank()
const year = { missionTypes: [], fromDate: new Date(2024, 0, 1), toDate: new Date(2024, 2, 5) }

test('figures of missions are for leaders and their assistants, and agree with each other', async () => {
  const dashboard = new DashboardRepository()
  await bank.signIn('anna.b')
  await expect(dashboard.getCountDashboardTask(year, true)).rejects.toThrow()

  await bank.signIn('quan.trinh')
  const { total, completed, notCompleted } = await dashboard.getCountDashboardTask(year, true)
  expect(total).toBeGreaterThan(50)
  expect(Number(completed) + Number(notCompleted)).toBe(total)
  const units = await dashboard.getDataChartTaskOrg(year)
  expect(units).toHaveLength(12)
  expect(units.reduce((sum, unit) => sum + Number(unit.notCompleted), 0)).toBe(notCompleted)
  const months = await dashboard.getDataChartTaskMonthly(year, true)
  expect(months.map(({ month }) => month)).toEqual(['01/2024', '02/2024', '03/2024'])
})

test('the choices for missions keep the order in which they came', async () => {
  await bank.signIn('anna.b')
  const data = '{"mapPeriodLevel":{"12":"Hàng năm","7":"Hàng tuần"}}'
  await bank.replies({ path: 'mission/v1.0/list-mission/filter', reply: { errorCode: '000', data } })
  const { mapPeriodLevel } = await new MissionRepository().getListFilter()
  expect([...mapPeriodLevel.keys()]).toEqual(['12', '7'])
  expect(await bank.requests('mission/v1.0/list-mission/filter')).toMatchObject([{ body: '' }])
})
