import { expect, test, vi } from 'vitest'
import { MissionType } from '../../services/missions/MissionCatalog'
import { MonthlyStatistics, OrgPerformStatistics } from '../../services/missions/MissionStatistics'
import { missionsInTotal, missionsOfUnit, missionsUntil } from './missionsBehind'

const [from, dayBefore, to] = [new Date(2026, 0, 1), new Date(2026, 2, 9, 9), new Date(2026, 2, 10, 9)]
vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T09:00+07:00') })

const missionTypes = [new MissionType({ missionTypeId: 5 })]
const shown = { assignKind: 'deliver', counted: { missionTypes, fromDate: from, toDate: to } } as const
const unit = new OrgPerformStatistics({ orgPerformName: 'Phòng Kế toán' })
const until = (month: string) => missionsUntil(new MonthlyStatistics({ month }), shown)
const february = new Date(2026, 1, 28)

test.each([
  ['all completed missions', missionsInTotal('end', shown), dayBefore, to, to],
  ['all open missions', missionsInTotal('unClosed', shown), dayBefore, to, undefined],
  ['missions completed by February', until('02/2026'), february, february, february],
  ['missions completed by now', until('03/2026'), to, to, to],
  ['missions completed by a unit', missionsOfUnit(unit, 'end', shown), undefined, to, to],
  ['open missions of a unit', missionsOfUnit(unit, 'unClosed', shown), dayBefore, to, undefined],
])('%s', (_, { kind, presetTab, filter }, deadlineTo, assignTo, actualCompleteTo) => {
  expect([kind, presetTab]).toEqual(['deliver', actualCompleteTo ? 'end' : 'unClosed'])
  expect(filter).toMatchObject({ missionTypes, assignFrom: from, assignTo })
  expect([filter.deadlineFrom, filter.deadlineTo]).toEqual([deadlineTo && from, deadlineTo])
  expect([filter.actualCompleteFrom, filter.actualCompleteTo]).toEqual([
    actualCompleteTo && from,
    actualCompleteTo,
  ])
})

test('a unit without an id gets the id -1 in the filter', () => {
  expect(missionsOfUnit(unit, 'end', shown).filter.orgPerform).toMatchObject({
    sysOrganizationId: -1,
    name: 'Phòng Kế toán',
  })
})
