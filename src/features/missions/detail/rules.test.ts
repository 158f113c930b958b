import { expect, test } from 'vitest'
import { UserInfo } from '../../../models/UserInfo'
import { MissionActions } from '../../../services/missions/MissionDetail'
import { canInstruct, isFurther, type MissionAction, mainAction } from './rules'

const [yes, no, unsaid] = [true, false, null]
const reporting = ['finish', 'extend', 'close']

test.each([
  // may report, may judge, may instruct, is top management: main action, others
  [yes, no, no, no, 'update', reporting],
  [yes, yes, no, no, 'approve', ['decline', 'update', ...reporting]],
  [no, yes, no, no, 'approve', ['decline']],
  [unsaid, yes, no, no, 'approve', reporting],
  [no, yes, yes, no, 'approve', ['decline', 'instruct']],
  [yes, no, yes, no, 'update', ['instruct', ...reporting]],
  [no, no, yes, no, 'instruct', []],
  [unsaid, unsaid, yes, yes, 'instruct', []],
  [yes, no, yes, yes, 'instruct', reporting],
  [no, yes, yes, yes, 'instruct', ['approve', 'decline']],
  [no, no, no, yes, null, []],
] as const)(
  'may report: %s, may judge: %s, may instruct: %s, is top management: %s',
  (updateProgress, progressApproval, canInstruct, isExecutive, main, further) => {
    const actions = new MissionActions({ updateProgress, progressApproval })
    const situation = { actions, canInstruct, isExecutive }
    const others = Object.keys(isFurther).filter((key) => isFurther[key as MissionAction](situation))
    expect([mainAction(situation), others]).toEqual([main, further])
  },
)

test.each([
  ['page', 1, true],
  ['page', 2, false],
  ['pane', 1, false],
  ['pane', 2, true],
  ['dialog', 1, true],
] as const)(
  'on a %s, opened from list %i, a leader may give instructions: %s',
  (kind, indexTabSelected, expected) => {
    const sysRole = { code: 'lddv' }
    const user = UserInfo.fromJson({ userRoles: [{ sysRole, sysOrganizationId: 300 }] })
    expect(canInstruct(user, 300, { kind, indexTabSelected })).toBe(expected)
    expect(canInstruct(user, 301, { kind, indexTabSelected })).toBe(false)
  },
)
