import { expect, test, vi } from 'vitest'
import { MissionStatusOption } from '../../services/missions/MissionCatalog'
import { isMissionOverdue, missionStatusText } from './status'

vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 10, 8) })

test.each([
  [2, '2026-03-09T23:59:00', false, true],
  [2, '2026-03-09T23:59:00Z', false, true],
  [1, new Date(2026, 2, 9), false, true],
  [2, '2026-03-10T00:00:00', false, false],
  [2, '2026-03-09T00:00:00', true, false],
  [3, '2026-03-09T00:00:00', false, false],
  [2, '', false, false],
  [2, null, null, false],
])(
  'a mission with status %i, due on %s, transferred: %s, is overdue: %s',
  (status, dateComplete, handedOn, isLate) => {
    const mission = { status, dateComplete, isTransferOrgPerform: handedOn, onTime: 0 }
    expect(isMissionOverdue(mission)).toBe(isLate)
  },
)

test('a status is named by its code, not by its place', () => {
  const options = [1, 9, 0].map((value) => new MissionStatusOption({ value, name: `Status ${value}` }))
  const mission = { status: 1, dateComplete: null, isTransferOrgPerform: false, onTime: 0 }
  const nameOf = (changes: Partial<typeof mission>) => missionStatusText(options, { ...mission, ...changes })
  expect([nameOf({}), nameOf({ isTransferOrgPerform: true }), nameOf({ status: 6 })]).toEqual([
    'Status 1',
    'Status 9',
    'N/A',
  ])
})
