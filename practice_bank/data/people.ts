import type { Person } from './Person'
import { staffOfAllUnits } from './staff'

/** Everybody, unit by unit, the head of each first. */
export const people: readonly Person[] = staffOfAllUnits()

/**
 * The people from whom authors, signers and senders are chosen. Newcomers aren't among them, so that the choice stays
 * the same.
 */
export const drawnPeople = people.filter(({ isNewcomer }) => !isNewcomer)

const peopleById = new Map(people.map((person) => [person.id, person]))

export const findPerson = (id: number) => peopleById.get(id)

/** For tables: `personCalled('thuy.vu')`. A name that nobody has is an error. */
export function personCalled(userName: string) {
  const person = people.find((each) => each.userName === userName)
  if (!person) throw new Error(`There is nobody called ${userName}`)
  return person
}
