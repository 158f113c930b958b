import { expect, test } from 'vitest'
import { SysRole, UserRole } from '../../models/UserInfo'
import { grantsAccess } from './leaderScheduleAccess'
import { SystemParameter } from './MeetingRepository'

const listed = [new SystemParameter({ value: 'GD,PGD' })]

test.each([
  ['a listed position', listed, 'PGD', 'NV', true],
  ['another position', listed, 'TP', 'admin_lhld', false],
  ['another position, but the exact role', listed, 'TP', 'QLLHLD', true],
  ['no position', listed, '', 'Admin_LHLD', true],
  ['no list', [], 'GD', 'qllhld', true],
  ['no list and another role', [], 'GD', 'NV', false],
])('%s', (_, parameters, positionCode, code, isGranted) => {
  const role = new UserRole({ positionCode, sysRole: new SysRole({ code }) })
  expect(grantsAccess([role], parameters)).toBe(isGranted)
})
