import { UserTab } from './DocumentFilterCatalog'
import { enumValueName, type UserRoles } from './enumerations'
import { parseInOrder } from './parseInOrder'
import {
  child,
  childOrEmpty,
  flag,
  int,
  laterChild,
  list,
  type RecordType,
  record,
  text,
  unwritten,
} from './record'

/** A unit of the organisation with the units below it. */
export class SysOrganization extends record('SysOrganization', {
  sysOrganizationId: int(),
  code: text(),
  type: text(),
  /** The units from the root down to this one: "/1/23/8497/900". */
  path: text(),
  orgParentId: int(),
  isLeaf: flag(),
  name: text(),
  abbreviation: text(),
  pathName: text(),
  subListOrganization: list(laterChild((): RecordType<SysOrganization> => SysOrganization)),
  isSelect: flag(),
  listEmp: list(laterChild((): RecordType<UserRole> => UserRole)),
}) {}

export class SysRole extends record('SysRole', {
  sysRoleId: int(-1),
  /** Identifies the role. The letter case doesn't matter. */
  code: text(),
  name: text(),
  delFlag: int(-1),
  description: text(),
  roleLevel: int(-1),
}) {}

/** The person who holds a role. */
export class Employee extends record('Employee', {
  employeeId: int(-1),
  organizationId: int(-1),
  username: text(),
  employeeCode: text(),
  positionId: int(-1),
  mobilePhone: text(),
  email: text(),
  fullName: text(),
  organizationName: text(),
  organizationPathName: text(),
}) {}

/** A role that somebody holds in a unit. */
export class UserRole extends record('UserRole', {
  positionCode: text(),
  userRoleId: int(-1),
  sysRole: childOrEmpty(SysRole),
  sysRoleId: int(-1),
  sysUserId: int(-1),
  sysUser: childOrEmpty(Employee),
  sysOrganizationId: int(-1),
  position: text(),
  isDefault: flag(),
  sysOrganization: childOrEmpty(SysOrganization),
}) {}

/** The signed-in person, or another person whom a service describes in the same form. */
export class UserInfo extends record(
  'UserInfo',
  {
    employeeId: int(-1),
    isApprovalAll: flag(),
    organizationId: int(-1),
    username: text(),
    employeeCode: text(),
    positionId: int(-1),
    positionName: text(),
    mobilePhone: text(),
    email: text(),
    fullName: text(),
    gender: int(1),
    userRoles: list(child(UserRole)),
    tabList: list(child(UserTab)),
    remoteCaCertSerial: text(),
    caSimPhoneNumber: text(),
    caSerial: text(),
    placeOfBirth: text(),
    organizationName: text(),
    organizationPathName: text(),
    dateOfBirth: text(),
    organizationEntity: childOrEmpty(SysOrganization),
    organizationEntitys: list(child(SysOrganization)),
    isSelected: unwritten(flag()),
  },
  {
    parse: parseInOrder,
    prints: ['employeeId', 'username', 'fullName', 'positionName', 'gender', 'mobilePhone', 'email'],
  },
) {
  hasAnyRole(kinds: readonly UserRoles[]) {
    return containsEnumName(
      this.userRoles,
      kinds.map((kind) => enumValueName(kind).toUpperCase()),
    )
  }
}

/** Whether one of the roles has one of these codes. Write the codes in upper case. */
export const containsEnumName = (roles: readonly UserRole[], codes: readonly string[]) =>
  roles.some((role) => codes.includes(role.sysRole.code.toUpperCase()))
