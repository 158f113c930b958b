import { expect, test, vi } from 'vitest'
import { SysRole, UserInfo, UserRole } from '../../models/UserInfo'
import type { DashboardRepository } from '../../services/dashboard/DashboardRepository'
import { MissionCatalog, MissionType } from '../../services/missions/MissionCatalog'
import type { MissionRepository } from '../../services/missions/MissionRepository'
import {
  MissionStatistics,
  MonthlyStatistics,
  OrgPerformStatistics,
} from '../../services/missions/MissionStatistics'
import { Session } from '../../state/Session'
import { MissionDashboardController } from './MissionDashboardController'

vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T09:00+07:00') })

const types = [1, 5, 7].map((missionTypeId) => new MissionType({ missionTypeId }))
const usual = [new MissionType({ missionTypeId: 5 })]

function dashboardOf(role: string) {
  const session = new Session()
  session.user = new UserInfo({ userRoles: [new UserRole({ sysRole: new SysRole({ code: role }) })] })
  const counts = {
    getCountDashboardTask: vi.fn(async (_: unknown, areAssigned: boolean) => {
      return new MissionStatistics({ total: areAssigned ? 1 : 2 })
    }),
    getDataChartTaskMonthly: vi.fn(async () => [new MonthlyStatistics()]),
    getDataChartTaskOrg: vi.fn(async () => [new OrgPerformStatistics()]),
  }
  const getListFilter = vi.fn(async () => new MissionCatalog({ missionTypes: types }))
  const missions = new MissionDashboardController(
    session,
    counts as unknown as DashboardRepository,
    { getListFilter } as unknown as MissionRepository,
  )
  const statuses = () => [missions.counts, missions.monthly, missions.byUnit].map(({ state }) => state.status)
  return { missions, ...counts, getListFilter, statuses }
}

test('an assistant first sees assigned missions of the usual type, which are counted once', async () => {
  const { missions, statuses, getListFilter, getCountDashboardTask, getDataChartTaskOrg } = dashboardOf('TL')
  void missions.searchRequested()
  void missions.searchRequested()
  await expect.poll(() => statuses()).toEqual(['ready', 'ready', 'ready'])
  expect(getListFilter).toHaveBeenCalledOnce()
  const asked = { missionTypes: usual, fromDate: new Date(2026, 0, 1), toDate: new Date(2026, 2, 10, 9) }
  expect(getCountDashboardTask.mock.calls).toEqual([[asked, true, expect.anything()]])
  expect(getDataChartTaskOrg).toHaveBeenCalledOnce()
})

test('missions that the unit performs are not counted by unit', async () => {
  const { missions, statuses, getDataChartTaskOrg } = dashboardOf('LDDV')
  void missions.searchRequested()
  await expect.poll(() => statuses()).toEqual(['ready', 'ready', 'initial'])
  expect(getDataChartTaskOrg).not.toHaveBeenCalled()
})

test('a late answer about the other kind of missions is ignored', async () => {
  const { missions, getCountDashboardTask } = dashboardOf('LDDV')
  let answer = (_: MissionStatistics) => {}
  getCountDashboardTask.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  void missions.searchRequested()
  await expect.poll(() => getCountDashboardTask).toHaveBeenCalled()
  missions.missionScopeSelected('deliver')
  await expect.poll(() => missions.counts.state.status).toBe('ready')
  answer(new MissionStatistics({ total: 9 }))
  await Promise.resolve()
  expect(missions.counts.state.value?.total).toBe(1)
})

test('each figure can fail alone, but without the mission types there are none until a refresh', async () => {
  const { missions, statuses, getListFilter, getDataChartTaskMonthly } = dashboardOf('TL')
  getListFilter.mockRejectedValueOnce(new Error('refused'))
  void missions.searchRequested()
  await expect.poll(() => missions.catalog.state.status).toBe('failed')
  expect(statuses()).toEqual(['initial', 'initial', 'initial'])
  getDataChartTaskMonthly.mockRejectedValueOnce(new Error('refused'))
  await missions.searchRequested()
  await expect.poll(() => statuses()).toEqual(['ready', 'failed', 'ready'])
  expect(await missions.searchRequested()).toBe(true)
})
