import { expect, test, vi } from 'vitest'
import { Outcome } from '../../../network/Outcome'
import { MissionActions, MissionDetail, MissionDetailTabs } from '../../../services/missions/MissionDetail'
import type { MissionRepository } from '../../../services/missions/MissionRepository'
import { MissionDetailController } from './MissionDetailController'

test.each([
  ['done', true],
  ['refused', true],
  ['unclear', true],
  ['notSent', false],
] as const)('after an action that was %s the mission comes anew: %s', async (kind, isAsked) => {
  const getActions = vi.fn(async () => new MissionActions())
  const missions = {
    getActions,
    getMissionDetail: async () => new MissionDetail(),
    getCountDetail: async () => new MissionDetailTabs(),
    getListFilter: async () => ({ listMissionStatus: [] }),
  }
  const mission = new MissionDetailController(7, missions as unknown as MissionRepository)
  await mission.facts.load()
  expect(mission.acted(new Outcome(kind))).toBe(kind === 'done')
  await null
  expect(getActions).toHaveBeenCalledTimes(isAsked ? 2 : 1)
})
