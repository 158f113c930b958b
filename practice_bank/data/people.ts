import type { Person } from './Person'
import { staffOfAllUnits } from './staff'

/** Everybody, unit by unit, the head of each first. */
export const people: readonly Person[] = staffOfAllUnits()

/** Those among whom authors, signers and senders are drawn: always the same ones, whoever comes later. */
export const drawnPeople = people.filter(({ isNewcomer }) => !isNewcomer)

const peopleById = new Map(people.map((person) => [person.id, person]))

export const findPerson = (id: number) => peopleById.get(id)

/** `personCalled('thuy.vu')`: for tables, which name nobody who doesn't exist. */
export function personCalled(userName: string) {
  const person = people.find((each) => each.userName === userName)
  if (!person) throw new Error(`There is nobody called ${userName}`)
  return person
}
