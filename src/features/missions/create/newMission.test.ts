import { expect, test, vi } from 'vitest'
import { SysOrganization, UserInfo } from '../../../models/UserInfo'
import { ReceivedDocument } from '../../../services/documents/ReceivedDocument'
import { MissionType } from '../../../services/missions/MissionCatalog'
import { MissionCreateCatalog } from '../../../services/missions/MissionCreateCatalog'
import { firstOf } from '../../../shared/forms/faults'
import {
  follow,
  missionFaults,
  missionRequest,
  type NewItem,
  type NewMission,
  newMission,
  withItem,
} from './newMission'
import { itemRows } from './rows'

vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 10, 8) })

const catalog = MissionCreateCatalog.fromJson({
  vhrOrgDTO: { sysOrganizationId: 300 },
  userDTO: { username: 'hung.dinh' },
  missionGroups: new Map([['4', 'Đột xuất']]),
  missionImportance: {},
})
const managers = [new UserInfo({ username: 'hung.dinh', employeeId: 1005 })]
const facts = { catalog, managers, user: new UserInfo(), document: undefined }
const empty = newMission(facts)
const unit = (sysOrganizationId: number) => new SysOrganization({ sysOrganizationId })

const [first] = empty.items as [NewItem]
const item: NewItem = { ...first, content: ' ', missionType: 5, unitProcess: [unit(301)] }
const whole: NewMission = { ...empty, reportType: '1', leadLevel: 3, hasOtherOrigin: true, items: [item] }

test('offers no choice without an id, because only the id is sent', () => {
  const missionTypes = [
    new MissionType({ name: 'Khác' }),
    new MissionType({ missionTypeId: 5, name: 'Định kỳ' }),
  ]
  const row = itemRows(catalog.with({ missionTypes })).find(({ label }) => label === 'model_task')
  expect(row).toMatchObject({ options: [{ id: 5, label: 'Định kỳ' }] })
})

test('begins with what the service proposes', () => {
  expect(empty).toMatchObject({ assigner: 1005, isTransferred: true })
  expect(first).toMatchObject({
    missionGroup: 4,
    levelImportant: null,
    officerInCharge: null,
    reportWithDoc: 0,
  })
  expect(newMission({ ...facts, managers: [] }).assigner).toBeNull()
})

test.each<[Partial<NewMission>, Partial<NewItem>, unknown]>([
  [{}, {}, null],
  [{ assignUnit: null, assigner: null }, {}, ['org_assign', 'not_empty']],
  [{ reportType: null, leadLevel: null }, {}, ['request_report', 'not_empty']],
  [{ reportType: '2' }, {}, ['time_report', 'not_empty']],
  [{ reportType: '2', weekday: 'Thứ 3' }, {}, null],
  [{ reportType: 'x' }, {}, ['time_report', 'not_empty']],
  [{ hasOtherOrigin: false }, { content: '' }, ['origin', 'not_empty']],
  [{}, { content: '', unitProcess: [] }, ['content', 'not_empty']],
  [{}, { deadline: new Date(2026, 2, 9), missionType: null }, 'dealine_large_than_delivery'],
  [{}, { deadline: item.timeDelivery }, null],
  [{}, { unitCombination: [unit(300), unit(301)] }, 'unit_not_same_unit_combined'],
  [{}, { unitCombination: [unit(300)] }, 'unit_delivery_not_same_unit_combined'],
  [{}, { missionType: null }, ['model_task', 'not_empty']],
])('with %j and %j the first fault is %j', (changes, itemChanges, fault) => {
  const mission = { ...whole, ...changes, items: [{ ...item, ...itemChanges }] }
  expect(firstOf(missionFaults(mission))).toEqual(fault)
})

test.each<[Partial<NewMission>, string]>([
  [{ reportType: '1' }, ''],
  [{ reportType: '2', weekday: 'Chủ nhật' }, 'Hàng tuần vào chủ nhật'],
  [{ reportType: '3', monthDay: 31 }, 'Hàng tháng vào 31'],
  [{ reportType: '4', quarterStart: new Date(2026, 0, 5) }, 'Hàng quý bắt đầu vào 05/01'],
  [{ reportType: '5', reportDay: new Date(2026, 3, 1) }, '01/04/2026'],
])('%j is sent as "%s"', (time, reportDetail) => {
  expect(missionRequest({ ...whole, ...time })).toMatchObject({
    reportDetail,
    reportType: Number(time.reportType),
  })
})

test('another unit clears the assigning person, another report type clears its time', () => {
  const changed = (changes: Partial<NewMission>) =>
    follow({ ...whole, weekday: 'Thứ 3', ...changes }, changes)
  expect(changed({ assignUnit: unit(301) })).toMatchObject({ assigner: null, weekday: 'Thứ 3' })
  expect(changed({ reportType: '3' })).toMatchObject({ assigner: 1005, weekday: null })
})

test('the next choice fills an empty content from the origin, but typing does not', () => {
  const document = new ReceivedDocument({ title: 'Nâng cấp ứng dụng' })
  const mission = newMission({ ...facts, document })
  const [begun] = mission.items as [NewItem]
  expect(begun.content).toBe('Nâng cấp ứng dụng')
  const emptied = { ...begun, content: '' }
  const held = { ...mission, items: [emptied] }
  expect(withItem(held, emptied.localId, { target: 'x' }).items[0]?.content).toBe('')
  expect(withItem(held, emptied.localId, { missionType: 5 }).items[0]?.content).toBe('Nâng cấp ứng dụng')
})
