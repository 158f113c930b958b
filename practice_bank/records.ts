import { removeVietnameseDiacritics } from '../src/models/diacritics'
import { isHead, type Person } from './data/Person'
import { drawnPeople, people } from './data/people'
import { roles } from './data/roles'
import { signTabsOf } from './data/signTabs'
import type { Unit } from './data/units'

// Converts units and people to plain objects, with the keys that several services use.

export const unitRecord = (unit: Unit) => ({
  sysOrganizationId: unit.id,
  code: `${unit.id}`,
  path: unit.path,
  orgParentId: unit.parent?.id ?? 0,
  isLeaf: unit.children.length === 0,
  name: unit.name,
  abbreviation: unit.abbreviation,
  pathName: unit.pathName,
})

/** Used for the signed-in person, and for signers, authors and leaders. */
export const userRecord = (person: Person) => ({
  ...employeeValues(person),
  isApprovalAll: person.canApproveAll,
  positionName: person.position,
  gender: person.sex === 'male' ? 1 : 2,
  userRoles: person.roles.map((role, index) => roleRecord(person, role, index)),
  tabList: signTabsOf(person).map(tabRecord),
  remoteCaCertSerial: person.certificates > 0 ? `54A1${person.id}` : '',
  caSimPhoneNumber: person.caSimPhoneNumber,
  caSerial: person.caSimPhoneNumber && `54B1${person.id}`,
  placeOfBirth: person.birthPlace,
  dateOfBirth: person.birthDate,
  organizationEntity: unitRecord(person.unit),
  organizationEntitys: [...new Set(person.roles.map(({ unit }) => unit))].map(unitRecord),
})

/** The first state of a tab is selected by default. */
export const tabRecord = ({ id, name, states }: ReturnType<typeof signTabsOf>[number]) => ({
  id,
  name,
  stateList: states.map(([state, stateName], index) => ({
    states: [state],
    mediaType: 5,
    stateName,
    isDefault: index === 0,
  })),
})

/** One of the person's roles. The first is the default. */
function roleRecord(person: Person, { code, unit }: Person['roles'][number], index: number) {
  const { id, name } = roles[code]
  return {
    positionCode: code,
    userRoleId: person.id * 10 + index,
    sysRole: { sysRoleId: id, code, name, delFlag: 0, description: name, roleLevel: 1 },
    sysRoleId: id,
    sysUserId: person.id,
    sysUser: employeeValues(person),
    sysOrganizationId: unit.id,
    position: person.position,
    isDefault: index === 0,
    sysOrganization: unitRecord(unit),
  }
}

/** A person as the staff directory describes them. */
export function contactRecord(person: Person) {
  const lastName = person.fullName.split(' ').at(-1) ?? ''
  return {
    staffId: person.id,
    // Some people in the directory have no employee number.
    employeeId: person.userName === 'chau.cong' ? 0 : person.id,
    fullName: person.fullName,
    lastName,
    fullNameUnsign: removeVietnameseDiacritics(person.fullName),
    lastNameUnsign: removeVietnameseDiacritics(lastName),
    mobile: person.mobile,
    loginName: person.userName,
    email: person.email,
    position: person.position,
    positionUnsign: removeVietnameseDiacritics(person.position),
    groupId: person.unit.id,
    groupPath: person.unit.path,
    groupName: person.unit.name,
    groupNameUnsign: removeVietnameseDiacritics(person.unit.name),
    emp_level: isHead(person) ? 1 : 2,
    sex: person.sex === 'male' ? 1 : 2,
    birthDay: person.birthDate.split('-').reverse().join('/'),
    workPhone: person.mobile && `0240${person.unit.id}`.padEnd(11, '0'),
  }
}

const employeeValues = (person: Person) => ({
  employeeId: person.id,
  organizationId: person.unit.id,
  username: person.userName,
  employeeCode: `NV${person.id}`,
  positionId: positions.indexOf(person.position) + 1,
  mobilePhone: person.mobile,
  email: person.email,
  fullName: person.fullName,
  organizationName: person.unit.name,
  organizationPathName: person.unit.pathName,
})

/**
 * All positions. `positionId` is the place in this list, counted from 1. Positions that only newcomers have are at the
 * end, so that newcomers don't change the ids of the others.
 */
const positions = [...new Set([...drawnPeople, ...people].map(({ position }) => position))]
