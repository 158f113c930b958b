import { expect, test } from 'vitest'
import { UserInfo } from '../../../models/UserInfo'
import { LeaderScheduleController } from './LeaderScheduleController'

test('pulling the list selects the first leader, unless somebody was chosen meanwhile', async () => {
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
