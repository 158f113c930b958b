import { describe, expect, test } from 'vitest'
import { UserInfo } from './UserInfo'

describe('a user record', () => {
  test('has a default for everything', () => {
    expect(UserInfo.fromJson({ gender: null })).toMatchObject({
      employeeId: -1,
      username: '',
      gender: 1,
      userRoles: [],
      isApprovalAll: false,
      organizationEntity: { sysOrganizationId: 0, orgParentId: 0 },
    })
  })

  test('names the key of a wrong value', () => {
    expect(() => UserInfo.fromJson({ employeeId: '5' })).toThrow('UserInfo.employeeId')
  })

  test('keeps everything but its selection when it is written and read', () => {
    const user = UserInfo.fromJson({
      employeeId: 5,
      isSelected: true,
      userRoles: [
        { sysRole: { code: 'VT' }, sysUser: { employeeId: 5 }, sysOrganization: { name: 'Phòng A' } },
      ],
      organizationEntitys: [
        { subListOrganization: [{ name: 'B', listEmp: [{ position: 'Trưởng phòng' }] }] },
      ],
    })
    expect(UserInfo.fromJsonString(user.toJsonText())).toEqual(user.with({ isSelected: false }))
  })

  test('keeps the order of the people in a saved search', () => {
    const user = UserInfo.fromJsonString(
      '{"tabList":[{"conditionSearch":{"listAssistant":{"12":"A","7":"B"}}}]}',
    )
    expect(user.tabList[0]?.conditionSearch?.listPersonInCharge.map(({ id }) => id)).toEqual([-1, 12, 7])
  })
})
