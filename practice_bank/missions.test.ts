import { endOfDay } from 'date-fns'
import { expect, test, vi } from 'vitest'
import { missionsInTotal, missionsOfUnit, missionsUntil } from '../src/features/dashboard/missionsBehind'
import { PageRequest } from '../src/models/paging'
import { refusalOf } from '../src/network/refusalOf'
import { DashboardRepository } from '../src/services/dashboard/DashboardRepository'
import { DocumentRepository } from '../src/services/documents/DocumentRepository'
import { ReceivedDocument } from '../src/services/documents/ReceivedDocument'
import type { MissionCreateRequest } from '../src/services/missions/MissionCreateRequest'
import { detailTables, MissionRepository } from '../src/services/missions/MissionRepository'
import { emptyFilter, type MissionKind, type SearchFilter } from '../src/services/missions/MissionSearch'
import { MissionStatusTab } from '../src/services/missions/MissionStatusTab'
import type { MissionsToOpen } from '../src/services/missions/MissionsToOpen'
import type { ProgressReport } from '../src/services/missions/ProgressEntry'
import { startTestBank } from './testBank'

vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T09:00') })
const bank = startTestBank()
const year = { missionTypes: [], fromDate: new Date(2024, 0, 1), toDate: endOfDay(new Date(2024, 2, 5)) }

const listOf = (kind: MissionKind, status: number, filter: Partial<SearchFilter> = {}) =>
  new MissionRepository().listMissions(new PageRequest(), {
    kind,
    status,
    keyword: '',
    filter: { ...emptyFilter, ...filter },
  })

const report: ProgressReport = {
  missionProcessId: null,
  missionId: 7,
  status: 2,
  dateComplete: '',
  period: 3,
  reason: '',
  action: '',
  actionProcessing: 'Đang làm',
  strNote: '',
  difficult: '',
  propose: '',
  sourceDocumentDTOS: [],
  files: [],
  actualCompleteDate: '',
}

const codeOf = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    (error) => refusalOf(error)?.code,
  )

test('only leaders and their assistants get the figures about missions, which match the lists behind them', async () => {
  const dashboard = new DashboardRepository()
  await bank.signIn('anna.b')
  await expect(dashboard.getCountDashboardTask(year, true)).rejects.toThrow()

  await bank.signIn('quan.trinh')
  const shown = { assignKind: 'deliver', counted: year } as const
  const countOf = async ({ kind, presetTab, filter }: MissionsToOpen) =>
    (await listOf(kind, MissionStatusTab[presetTab], filter)).total
  const all = await dashboard.getCountDashboardTask(year, true)
  expect(all.total).toBeGreaterThan(50)
  expect(all.completed).toBe(await countOf(missionsInTotal('end', shown)))
  expect(all.notCompleted).toBe(await countOf(missionsInTotal('unClosed', shown)))
  const units = await dashboard.getDataChartTaskOrg(year)
  expect(units).toHaveLength(12)
  for (const unit of units) {
    expect(unit.completed).toBe(await countOf(missionsOfUnit(unit, 'end', shown)))
    expect(unit.notCompleted).toBe(await countOf(missionsOfUnit(unit, 'unClosed', shown)))
  }
  const months = await dashboard.getDataChartTaskMonthly(year, true)
  expect(months.map(({ month }) => month)).toEqual(['01/2024', '02/2024', '03/2024'])
  for (const month of months) expect(month.completed).toBe(await countOf(missionsUntil(month, shown)))
})

test('the choices for missions keep the order of the service', async () => {
  await bank.signIn('anna.b')
  const data = '{"mapPeriodLevel":{"12":"Hàng năm","7":"Hàng tuần"}}'
  await bank.replies({ path: 'mission/v1.0/list-mission/filter', reply: { errorCode: '000', data } })
  const { mapPeriodLevel } = await new MissionRepository().getListFilter()
  expect([...mapPeriodLevel.keys()]).toEqual(['12', '7'])
  expect(await bank.requests('mission/v1.0/list-mission/filter')).toMatchObject([{ body: '' }])
})

test('a unit finds missions of every status but one', async () => {
  await bank.signIn('hung.dinh')
  const entries = Object.entries(MissionStatusTab)
  const pages = await Promise.all(entries.map(([, status]) => listOf('deliver', status)))
  const empty = entries.filter((_, index) => pages[index]?.total === 0).map(([name]) => name)
  expect(empty).toEqual(['closed'])
  const unClosed = await listOf('deliver', MissionStatusTab.unClosed)
  expect(unClosed.rows.slice(0, 3).map(({ missionId }) => missionId)).toEqual([7, 8, 10])
})

test.each([
  ['done', { status: 3, action: 'Xong', actualCompleteDate: '2024-03-04T00:00:00.000000000' }, 4],
  ['to be closed', { status: 5, reason: 'a', difficult: 'b', propose: 'c' }, 6],
  [
    'to be extended',
    { status: 7, reason: 'a', difficult: 'b', propose: 'c', dateComplete: '2024-03-09T00:00:00.000000000' },
    2,
  ],
])('a mission that is reported as %s is judged by both units in turn', async (_, changes, outcome) => {
  const missions = new MissionRepository()
  const judge = (status: boolean) =>
    codeOf(missions.approveProgress(7, { evaluate: '', status, newDeadline: null }))
  const statusOf = async () => (await missions.getMissionDetail(7)).mission?.status

  await bank.signIn('anna.b')
  await missions.updateProgress({ ...report, ...changes })
  expect(await statusOf()).toBe(changes.status)
  expect(await judge(true)).toBe('403')
  await bank.signIn('hung.dinh')
  expect(await judge(true)).toBe('403')
  await bank.signIn('tung.mac')
  expect(await judge(false)).toBe('400')
  expect(await judge(true)).toBe('done')
  expect(await judge(true)).toBe('403')
  await bank.signIn('hung.dinh')
  expect(await judge(true)).toBe('done')
  const { mission } = await missions.getMissionDetail(7)
  expect(mission?.status).toBe(outcome)
  expect(mission?.dateComplete?.getDate()).toBe(outcome === 2 ? 9 : 4)
})

test('only performers can report, and they can correct a report until somebody has judged it', async () => {
  const missions = new MissionRepository()
  await bank.signIn('yen.chu')
  expect(await codeOf(missions.getMissionDetail(7))).toBe('403')
  await bank.signIn('hung.dinh')
  expect(await codeOf(missions.updateProgress(report))).toBe('403')

  await bank.signIn('anna.b')
  const late = { ...report, status: 7, reason: 'a', difficult: 'b', propose: 'c' }
  expect(
    await codeOf(missions.updateProgress({ ...late, dateComplete: '2024-03-04T00:00:00.000000000' })),
  ).toBe('9098')
  const correction = { ...report, missionProcessId: 7045, actionProcessing: 'Đã sửa' }
  await missions.updateProgress(correction)
  expect(await missions.getProgressDetail(7045)).toMatchObject({ actionProcessing: 'Đã sửa', period: 3 })
  await bank.signIn('tung.mac')
  await missions.approveProgress(7, { evaluate: 'Chưa đạt', status: false, newDeadline: null })
  await bank.signIn('anna.b')
  expect(await codeOf(missions.updateProgress(correction))).toBe('403')
})

test('leaders of the assigning unit can add instructions, but only change their own', async () => {
  const missions = new MissionRepository()
  await bank.signIn('tung.mac')
  expect(await codeOf(missions.assignDirect(7, 'a', null))).toBe('403')
  await bank.signIn('hung.dinh')
  expect(await codeOf(missions.assignDirect(7, 'a', 72))).toBe('403')
  await missions.assignDirect(7, 'b', 71)
  await missions.assignDirect(7, 'c', null)
  const { rows, total } = await missions.getDetailTable(detailTables.directAssign, 7, new PageRequest())
  expect([total, rows.at(0)?.content, rows.at(-1)?.content]).toEqual([4, 'c', 'b'])
})

test("both units see a new mission, and its document can't be deleted", async () => {
  const missions = new MissionRepository()
  await bank.signIn('anna.b')
  const { vhrOrgDTO, userDTO } = await missions.getCreateFilter()
  const request: MissionCreateRequest = {
    orgAssignId: vhrOrgDTO?.sysOrganizationId ?? 0,
    assignId: userDTO?.employeeId ?? 0,
    reportType: 2,
    reportDetail: 'Hàng tuần vào thứ 3',
    sourceMissionOther: null,
    fileSourceMaps: [],
    sourceDocumentDTOS: [new ReceivedDocument({ documentId: 5011, code: '11/CV' })],
    fileUploadDTOS: [],
    steeringLevel: 3,
    isTransfer: 0,
    missionDetailDTOS: [
      {
        content: 'Việc mới',
        performIds: [],
        dateStart: '2024-03-05T00:00:00.000000000',
        levelImportance: 1,
        orgPerformIds: [302, 303],
        isDocReport: 0,
        documents: [],
        groupTaskId: null,
        recordDeliveries: '',
        missionGroup: 1,
        deadline: '2024-03-12T00:00:00.000000000',
        missionType: 5,
        orgCombinationId: [],
        assistantId: null,
        strTarget: '',
        resultFinal: '',
      },
    ],
    reportEndDate: '',
    missionParentId: null,
    sourceMissionDTOS: [],
  }
  expect(await codeOf(missions.createMission({ ...request, assignId: 1001 }))).toBe('400')
  await missions.createMission(request)
  const { rows } = await listOf('deliver', MissionStatusTab.unProcess)
  expect(rows.map(({ missionName, orgPerformId }) => [missionName, orgPerformId])).toEqual([
    ['Việc mới', 302],
    ['Việc mới', 303],
  ])
  const { mission } = await missions.getMissionDetail(rows[0]?.missionId ?? 0)
  expect(mission).toMatchObject({ frequenceUpdate: 2, frequenceDetail: '2', assignId: 1006 })
  expect(await codeOf(new DocumentRepository().deleteDocuments([5011]))).toBe('DOCUMENT_HAS_MISSION')

  await bank.signIn('thang.le')
  expect((await listOf('perform', MissionStatusTab.unProcess)).rows[0]?.missionName).toBe('Việc mới')
})
