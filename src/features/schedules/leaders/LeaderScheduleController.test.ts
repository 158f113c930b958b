import { expect, test } from 'vitest'
import { UserInfo } from '../../../models/UserInfo'
import { LeaderScheduleController } from './LeaderScheduleController'

test('a pull begins again with the first leader, but not after a choice made meanwhile', async () => {
  const leader = new UserInfo({ employeeId: 7 })
  const schedule = new LeaderScheduleController('leaderOrg', { getManagers: async () => [leader] } as never)
  schedule.leaderChosen(leader)
  await schedule.listPulled('leaderOrg')
  expect(schedule.state.leaderId).toBeNull()
  const pulled = schedule.listPulled('leaderOrg')
  schedule.leaderChosen(leader)
  await pulled
  expect(schedule.state.leaderId).toBe(7)
})
