import type { Call, Calls } from '../Call'
import type { Person } from '../data/Person'
import { drawnPeople, findPerson } from '../data/people'

/** Calls about documents to sign, which the services call texts. */
export const textCalls: Calls = {
  /**
   * Returns the people in charge, unit by unit. The `ids` are those of people if `type` is 0, otherwise of documents.
   */
  'text/v1.0/pic-list': ({ body: { type, ids } }: Call<{ type: number; ids: number[] }>) => {
    const found = ids.flatMap(
      (id) => (type === 0 ? findPerson(id) : drawnPeople[id % drawnPeople.length]) ?? [],
    )
    const inCharge = [...new Set(found)]
    const units = [...new Set(inCharge.map(({ unit }) => unit))]
    return units.map((unit) => ({
      title: unit.name,
      peopleInCharge: inCharge.filter((person) => person.unit === unit).map(personInCharge),
    }))
  },
}

const personInCharge = ({ id, fullName, position, unit, email, mobile }: Person) => ({
  userId: id,
  fullName,
  position: `${position}, ${unit.name}`,
  email,
  phone: mobile,
})
