import { containsText } from '../../src/models/diacritics'
import { type Call, type Calls, Refusal, Reply, securedEnvelope } from '../Call'
import { isHead, type Person } from '../data/Person'
import { findPerson, people } from '../data/people'
import type { RoleCode } from '../data/roles'
import { isWithin } from '../data/units'
import { pageOf } from '../paging'
import { contactRecord, tabRecord, userRecord } from '../records'
import { tabsOf } from '../signingLists'

export const peopleCalls: Calls = {
  'user/v4.0/info': ({ bank, person, session, body }: Call<{ loginName: string }>) => {
    if (body.loginName !== person.userName) {
      throw new Refusal('403', 'Tên đăng nhập không khớp với phiên làm việc')
    }
    const user = { ...userRecord(person), tabList: tabsOf(bank, person).map(tabRecord) }
    return new Reply(securedEnvelope(session, user))
  },

  /** Returns the roles of the person with this id, or of the signed-in person if there is no id. */
  'user/v1.0/info/detail': ({ person, body: id }: Call<number | null>) =>
    orgRolesRecord(id === null ? person : personOf(id)),

  'user/v1.0/users': ({ body: ids }: Call<readonly number[]>) =>
    Object.fromEntries(ids.map((id) => [`${id}`, userRecord(personOf(id))])),

  'user/v1.0/check-manager': ({ body: id }: Call<number>) => (isHead(personOf(id)) ? 1 : 0),

  'search/v1.0/emp-search': ({ body, query }: Call<{ keyword: string; orgPaths: string[] | null }>) => {
    const paths = body.orgPaths ?? []
    const keyword = body.keyword.trim()
    const found = people.filter(
      ({ fullName, userName, email, unit }) =>
        [fullName, userName, email].some((text) => containsText(text, keyword)) &&
        (paths.length === 0 || paths.some((path) => isWithin(unit, path))),
    )
    const { totalElements, content } = pageOf(found, query, contactRecord)
    return { total: totalElements, listEmp: content }
  },
}

/**
 * The units that the person leads, manages or is the clerk of. Also the leaders whom the person assists, and the
 * person's own assistants and clerks.
 */
function orgRolesRecord(person: Person) {
  const managerOfOrg = unitsWith(person, 'TTDV')
  const leaderOfOrg = unitsWith(person, 'LDDV')
  const secretaryOfOrg = unitsWith(person, 'VT')
  const leaders = person.leaderIds.map(personOf)
  const others = people.filter((other) => other !== person)
  return {
    userId: person.id,
    managerOfOrg,
    lstSecretary: clerksOf([...managerOfOrg, ...leaderOfOrg]),
    lstAssistant: idsOf(others.filter(({ leaderIds }) => leaderIds.includes(person.id))),
    leaderOfOrg,
    secretaryOfOrg,
    lstManager: idsOf(others.filter((other) => isHead(other) && other.unit === person.unit)),
    lstLeader: person.leaderIds,
    lstAssistantSameLeader: idsOf(
      others.filter(({ leaderIds }) => leaderIds.some((id) => person.leaderIds.includes(id))),
    ),
    lstSecretaryOfLeader: clerksOf(leaders.map(({ unit }) => unit.id)),
    leader: leaderOfOrg.length > 0,
    secretary: secretaryOfOrg.length > 0,
    assistant: leaders.length > 0,
    manager: managerOfOrg.length > 0,
  }
}

/** Returns the person with this id. Refuses the call if there is none. */
export function personOf(id: number) {
  const person = findPerson(id)
  if (!person) throw new Refusal('404', 'Không tìm thấy nhân viên')
  return person
}

const idsOf = (list: readonly Person[]) => list.map(({ id }) => id)

const unitsWith = (person: Person, role: RoleCode) =>
  person.roles.filter(({ code }) => code === role).map(({ unit }) => unit.id)

const clerksOf = (unitIds: readonly number[]) =>
  idsOf(people.filter((person) => unitsWith(person, 'VT').some((id) => unitIds.includes(id))))
