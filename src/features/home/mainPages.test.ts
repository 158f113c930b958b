import { expect, test } from 'vitest'
import { UserTab } from '../../models/DocumentFilterCatalog'
import { SysOrganization, SysRole, UserInfo, UserRole } from '../../models/UserInfo'
import type { Layout } from '../../ui_kit/look/layout'
import { findPage, firstPage, keyOf, mainPages } from './mainPages'
import { offeredSettings } from './settings'

const person = (codes: readonly string[], lists: readonly number[] = [], unitPath = '/1/23/8497/300') =>
  new UserInfo({
    userRoles: codes.map((code) => new UserRole({ sysRole: new SysRole({ code }) })),
    tabList: lists.map((id) => new UserTab({ id, name: `List ${id}` })),
    organizationEntity: new SysOrganization({ path: unitPath }),
  })

const keysOf = (layout: Layout, user: UserInfo) => mainPages(layout, user).map(keyOf)

test('phones have one tab for all lists to sign, tablets an entry for each list', () => {
  const user = person(['NV', 'QLL_VIEW_VACATION_WORK'], [0, 5])
  expect(keysOf('phone', user)).toEqual(['/home', '/signList', '/documentList', '/parley', '/SettingPage'])
  expect(keysOf('tablet', user)).toEqual([
    '/home',
    '/signList 0',
    '/signList 5',
    '/documentList',
    '/taskList',
    '/scheduleWorkVacation',
    '/meetingRecord',
    '/parley',
    '/meetingRoom',
    '/contact',
    '/leaderSchedule',
  ])
})

test('people of other units have no Parley, and people without the role no schedule of work and leave', () => {
  const user = person(['NV'], [], '/1/23/8500/8515')
  expect(keysOf('phone', user)).toEqual(['/home', '/signList', '/documentList', '/SettingPage'])
  expect(keysOf('tablet', user)).not.toContain('/scheduleWorkVacation')
})

test.each([
  ['phone', person(['tl'], [3]), '/signList'],
  ['phone', person(['QLLH'], [3]), '/home'],
  ['tablet', person(['QLLH'], [3, 4]), '/signList 3'],
  ['tablet', person(['tl']), '/home'],
] as const)('on the %s, the first page of %o is %s', (layout, user, key) => {
  expect(keyOf(firstPage(mainPages(layout, user), user))).toBe(key)
})

test.each([
  ['phone', 4, '/signList'],
  ['tablet', 4, '/signList 4'],
  ['tablet', 7, '/home'],
] as const)('on the %s the list %i opens in %s', (layout, listKind, key) => {
  const page = findPage(mainPages(layout, person(['VT'], [2, 4])), '/signList', { listKind })
  expect(page && keyOf(page)).toBe(key)
})

test.each([
  ['phone', false, ['leader_org', 'schedule_work_vacation', 'unit_mission_lable', 'signature_verification']],
  [
    'phone',
    true,
    ['leader_bank', 'leader_org', 'schedule_work_vacation', 'unit_mission_lable', 'signature_verification'],
  ],
  ['tablet', true, ['leader_bank', 'leader_org', 'signature_verification']],
] as const)('settings on the %s, with access to the bank leaders: %s', (layout, hasAccess, labels) => {
  const user = person(['qll_vacation_work'])
  const features = offeredSettings(layout, user, hasAccess).find(({ title }) => title === 'feature')
  // Switches have no `face`, so they aren't in this list.
  expect(features?.rows.flatMap(({ face }) => face?.label ?? [])).toEqual(labels)
})
