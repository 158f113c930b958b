import type { Person } from './Person'
import { staffOfAllUnits } from './staff'

/** Everybody, unit by unit. The head of a unit comes first. */
export const people: readonly Person[] = staffOfAllUnits()

/**
 * Authors, signers and senders are chosen from these people. Newcomers are left out, so that the random choices
 * stay the same when somebody is added.
 */
export const drawnPeople = people.filter(({ isNewcomer }) => !isNewcomer)

const peopleById = new Map(people.map((person) => [person.id, person]))

export const findPerson = (id: number) => peopleById.get(id)

/** Returns the person with this user name, for tables of fixed data: `personCalled('thuy.vu')`. */
export function personCalled(userName: string) {
  const person = people.find((each) => each.userName === userName)
  if (!person) throw new Error(`There is nobody called ${userName}`)
  return person
}
