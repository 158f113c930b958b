import type { Person } from './Person'
import { staffOfAllUnits } from './staff'

/** Everybody, unit by unit, the head of each first. */
export const people: readonly Person[] = staffOfAllUnits()

const peopleById = new Map(people.map((person) => [person.id, person]))

export const findPerson = (id: number) => peopleById.get(id)
