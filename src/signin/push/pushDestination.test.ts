import { expect, test } from 'vitest'
import { PushPayload } from './PushPayload'
import { pushDestination } from './pushDestination'

const asked = { challenge: 'c', traceId: 't' }
const request = { ...asked, channel: '', content: '', createDate: '', certNumber: null }

test.each([
  ['van_ban_ky_duyet', {}, 'signList', { listKind: 1, statuses: [-10] }, 0, 0],
  ['van_ban_trinh_ky', {}, 'signList', { listKind: 0, statuses: [1] }, 0, 0],
  [
    'van_ban_xet_duyet',
    { textId: 5, tabId: 2 },
    'signDetail',
    { textId: 5, tabId: 2, openedFromPush: true },
    200,
    300,
  ],
  ['chuyen_van_ban', { textId: 5 }, 'transferredDocument', 5, 50, 50],
  ['chuyen_van_ban', {}, 'documentList', undefined, 0, 0],
  ['comment_report_note', { reportId: 5 }, 'reportNote', { reportId: 5, reportDate: '' }, 0, 300],
  ['mission_leader_assignment', { missionId: 7 }, 'mission', { id: 7, indexTabSelected: 1 }, 0, 300],
  ['mission_leader_assignment', {}, 'mission', { id: -1, indexTabSelected: 1 }, 0, 300],
  [
    'xac_nhan_ky_duyet',
    { textId: 5, title: 'A', timeStamp: 9 },
    'signConfirmation',
    { textId: 5, title: 'A', startedAt: 9 },
    0,
    0,
  ],
  [
    'van_ban_cho_xac_thuc',
    { ...asked, isMultiSign: 1 },
    'signVerification',
    { ...request, isMultiSign: 1 },
    300,
    300,
  ],
  ['xac_thuc_dong_dau', { ...asked, isMultiSign: 1 }, 'sealVerification', request, 300, 300],
  [
    'parley_create_opinion',
    { textId: 5 },
    'parleyItem',
    { featureId: 'parley_create_opinion', textId: 5 },
    0,
    0,
  ],
  ['parley_synthetic_all', {}, 'parley', { featureId: 'parley_synthetic_all', textId: 0 }, 0, 0],
])('"%s" with %o opens "%s"', (featureId, item, target, value, phoneWait, tabletWait) => {
  const message = new PushPayload({ featureId, ...item })
  expect(pushDestination(message, 'phone')).toEqual({ target, value, wait: phoneWait })
  expect(pushDestination(message, 'tablet')).toEqual({ target, value, wait: tabletWait })
})

test('a meeting record opens on tablets, while phones show a notice', () => {
  const message = new PushPayload({ featureId: 'ho_so_hop', textId: 5 })
  expect(pushDestination(message, 'phone')?.target).toBe('meetingRecordNotice')
  expect(pushDestination(message, 'tablet')).toMatchObject({ target: 'meetingRecord', value: 5 })
})

test.each([
  { featureId: 'van_ban_cho_xac_thuc', challenge: 'c' },
  { featureId: 'xac_thuc_dong_dau', traceId: 't' },
  { featureId: 'unheard_of' },
  { featureId: 'constructor' },
  {},
])('%o opens nothing', (message) => {
  expect(pushDestination(new PushPayload(message), 'phone')).toBeNull()
})
