import { expect, test, vi } from 'vitest'
import { SysOrganization, UserInfo } from '../../../models/UserInfo'
import { Meeting } from '../../../services/meetings/Meeting'
import { filterLeaders, meetingsOnWeekday } from './rules'

test.each([
  ['', [1, 2]],
  ['PHẠM', [1]],
  ['pham ', [2]],
  ['khối', [1]],
  ['ai', []],
])('the leaders found by "%s" are %j', (text, ids) => {
  const leaders = [
    new UserInfo({
      ...{ employeeId: 1, fullName: 'Phạm Việt', username: 'viet' },
      organizationEntity: new SysOrganization({ pathName: 'Khối A - Hội sở' }),
    }),
    new UserInfo({ employeeId: 2, fullName: 'Lê Hà', username: 'ha.pham' }),
  ]
  expect(filterLeaders(leaders, text).map(({ employeeId }) => employeeId)).toEqual(ids)
})

test('a meeting appears on the day of its start, or today if that is unreadable', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-05T09:00') })
  const meetings = ['2024-03-04T08:30:00', '2024-03-10T08:30:00', '', 'x'].map(
    (startTime, id) => new Meeting({ id, startTime }),
  )
  const idsOn = (weekday: number) => meetingsOnWeekday(meetings, weekday).map(({ id }) => id)
  expect([1, 2, 7].map(idsOn)).toEqual([[0], [2, 3], [1]])
})
