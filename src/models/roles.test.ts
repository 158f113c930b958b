import { describe, expect, test } from 'vitest'
import { enumValueName, UserRoles } from './enumerations'
import { isUserOutsideUnit8497, isVtAssistant, roleKindOf } from './roles'
import { containsEnumName, SysOrganization, UserInfo } from './UserInfo'
import { UserOrgRoles } from './UserOrgRoles'

const userWith = (...codes: string[]) =>
  UserInfo.fromJson({ userRoles: codes.map((code) => ({ sysRole: { code } })) })
const assistant = UserOrgRoles.fromJson({ assistant: true, lstLeader: [7] })
const nobody = UserOrgRoles.fromJson({})

test('the text form of a value is the value itself', () => {
  expect(`${UserRoles.QLL_VACATION_WORK}`).toBe('UserRoles.QLL_VACATION_WORK')
  expect(enumValueName(UserRoles.lddv)).toBe('lddv')
})

describe('roles', () => {
  test.each([
    ['VT', true],
    ['Vt', true],
    ['vt ', false],
    ['', false],
  ])('the code "%s" as vt: %s', (code, isHeld) => {
    expect(userWith('NV', code).hasAnyRole([UserRoles.tl, UserRoles.vt])).toBe(isHeld)
  })

  test('codes are found in any letter case', () => {
    expect(containsEnumName(userWith('lddv').userRoles, ['LDDV', 'TTDV'])).toBe(true)
    expect(userWith('qll_vacation_work').hasAnyRole([UserRoles.QLL_VACATION_WORK])).toBe(true)
    expect(userWith('lddv').hasAnyRole([])).toBe(false)
  })

  test.each([
    [['vt', 'ttdv'], assistant, UserRoles.lddv],
    [['LDDV'], nobody, UserRoles.lddv],
    [['vt'], assistant, UserRoles.tl],
    [['vt'], nobody, UserRoles.vt],
    [[], assistant.with({ lstLeader: [] }), UserRoles.nv],
    [[], assistant.with({ assistant: false }), UserRoles.nv],
  ])('the role that counts for $0 is $2', (codes, orgRoles, kind) => {
    expect(roleKindOf(userWith(...codes), orgRoles)).toBe(kind)
  })

  test('a clerk who assists a leader has both roles', () => {
    expect(isVtAssistant(userWith('vt'), assistant)).toBe(true)
    expect(isVtAssistant(userWith('nv'), assistant)).toBe(false)
    expect(isVtAssistant(userWith('vt'), nobody)).toBe(false)
  })
})

test('empty organisational roles are written with nine empty lists', () => {
  expect(nobody.toJsonText()).toBe(
    '{"userId":0,"managerOfOrg":[],"lstSecretary":[],"lstAssistant":[],"leaderOfOrg":[],"secretaryOfOrg":[],' +
      '"lstManager":[],"lstLeader":[],"lstAssistantSameLeader":[],"lstSecretaryOfLeader":[],' +
      '"leader":false,"secretary":false,"assistant":false,"manager":false}',
  )
})

test.each([
  ['/1/23/8497/900', false],
  ['/1/23/500', true],
  ['/1/23', false],
  ['/1/23/ /5', false],
  ['/1/23/ 8497 ', false],
  ['', false],
])('the unit "%s" lies outside unit 8497: %s', (path, isOutside) => {
  const user = new UserInfo({ organizationEntity: new SysOrganization({ path }) })
  expect(isUserOutsideUnit8497(user)).toBe(isOutside)
})

test('without a person, nobody is outside unit 8497', () => {
  expect(isUserOutsideUnit8497(null)).toBe(false)
})
