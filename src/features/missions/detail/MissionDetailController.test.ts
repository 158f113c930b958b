import { beforeEach, expect, test, vi } from 'vitest'
import { ResponseCommon } from '../../../network/envelopes'
import { RequestException } from '../../../network/RequestException'
import { MissionActions, MissionDetail, MissionDetailTabs } from '../../../services/missions/MissionDetail'
import { TaskProgressItem } from '../../../services/missions/MissionEntries'
import { MissionFile } from '../../../services/missions/MissionFile'
import type { MissionRepository } from '../../../services/missions/MissionRepository'
import { ProgressEntry } from '../../../services/missions/ProgressEntry'
import { SessionStore } from '../../../state/Session'
import { MissionDetailController, type NewestReport } from './MissionDetailController'

vi.mock('../../../ui_kit/texts/LanguageController', () => ({ translate: (key: string) => key }))

beforeEach(() => SessionStore.begin())

const refusal = new Error('error get', { cause: ResponseCommon.parse('{"errorCode":"7","message":"x"}') })

test.each([
  ['done', null, true],
  ['refused', refusal, true],
  ['unclear', new RequestException(0, 'No answer in time', null), true],
  ['notSent', new RequestException(1, 'Failed to fetch', null), false],
] as const)('after an action that was %s, the mission reloads: %s', async (kind, error, isAsked) => {
  const getActions = vi.fn(async () => new MissionActions())
  const missions = {
    getActions,
    getMissionDetail: async () => new MissionDetail(),
    getCountDetail: async () => new MissionDetailTabs(),
    getListFilter: async () => ({ listMissionStatus: [] }),
  }
  const mission = new MissionDetailController(7, missions as unknown as MissionRepository)
  await mission.facts.load()
  const call = async () => {
    if (error) throw error
  }
  expect(await mission.act(7, call, { success: '', failure: '' })).toMatchObject({ kind })
  await null
  expect(getActions).toHaveBeenCalledTimes(isAsked ? 2 : 1)
})

test('a report counts as read if its own content is still what was on the screen', async () => {
  const withFile = (file: Partial<MissionFile>) =>
    new ProgressEntry({
      ...{ reason: 'Chờ thiết bị', newDeadline: new Date(2026, 2, 20) },
      fileMissionDetails: [new MissionFile(file)],
    })
  const entry = withFile({ fileName: 'a.pdf', filePath: '/1' })
  const missions = { getProgressDetail: async () => entry } as unknown as MissionRepository
  const mission = new MissionDetailController(7, missions)
  const row = new TaskProgressItem({ missionProcessId: 1, action: 'Đã xong' })
  const known = { row, entry }
  const isRead = (changes: Partial<NewestReport>) => mission.isRead({ id: 1, row, entry, ...changes }, known)
  const judged = { statusApprovedOrgPerform: 2 }
  const later = entry.with({ newDeadline: new Date(2026, 2, 27) })
  expect(isRead({ row: row.with({ ...judged, statusOrgPerformName: 'Đã duyệt' }) })).toBe(true)
  expect(isRead({ row: row.with({ action: 'Chưa xong' }) })).toBe(false)
  // The row has no deadline, so only `entry` shows this change.
  expect(isRead({ entry: later })).toBe(false)
  expect(mission.isRead({ id: 1, row, entry }, { row: undefined, entry })).toBe(false)

  await mission.openReport(1, new AbortController().signal)
  expect(isRead({ entry: entry.with({ ...judged, commentOrgPerform: 'Tốt' }) })).toBe(true)
  expect(isRead({ entry: withFile({ fileName: 'a.pdf', filePath: '/2' }) })).toBe(true)
  expect(isRead({ entry: withFile({ fileName: 'b.pdf', filePath: '/1' }) })).toBe(false)
  expect(isRead({ entry: later })).toBe(false)
  // The person has opened report 1, but not report 2.
  expect(isRead({ id: 2 })).toBe(false)
})
