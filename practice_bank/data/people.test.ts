import { expect, test } from 'vitest'
import { UserRoles } from '../../src/models/enumerations'
import { hasRole } from './Person'
import { drawnPeople, findPerson, people } from './people'
import { practicePeople } from './practicePeople'
import type { RoleCode } from './roles'

test.each(Object.keys(UserRoles))('one of the practice people has the role %s', (role) => {
  const holders = practicePeople.map(({ id }) => findPerson(id)).filter((person) => person !== undefined)
  expect(holders.some((person) => hasRole(person, role.toUpperCase() as RoleCode))).toBe(true)
})

test('everybody has an id and a user name of their own, and leaders who exist', () => {
  expect(new Set(people.map(({ id }) => id)).size).toBe(people.length)
  expect(new Set(people.map(({ userName }) => userName)).size).toBe(people.length)
  const leaders = people.flatMap(({ leaderIds }) => leaderIds)
  expect(leaders.filter((id) => !findPerson(id))).toEqual([])
})

test('the people in documents and texts always stay the same, so new people must be marked as newcomers', () => {
  expect(drawnPeople).toHaveLength(215)
})
