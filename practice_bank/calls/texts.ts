import { PeopleInCharge, PersonInCharge } from '../../src/models/PeopleInCharge'
import type { Call, Calls } from '../Call'
import type { Person } from '../data/Person'
import { people } from '../data/people'

/** Signing documents, which the services call texts. */
export const textCalls: Calls = {
  /** The people in charge of these documents, unit by unit. */
  'text/v1.0/pic-list': ({ body: { ids } }: Call<{ type: number; ids: number[] }>) => {
    const inCharge = [...new Set(ids.map((id) => people[id % people.length] as Person))]
    const units = [...new Set(inCharge.map(({ unit }) => unit))]
    return units.map(
      (unit) =>
        new PeopleInCharge({
          title: unit.name,
          peopleInCharge: inCharge.filter((person) => person.unit === unit).map(personInCharge),
        }),
    )
  },
}

const personInCharge = ({ id, fullName, position, unit, email, mobile }: Person) =>
  new PersonInCharge({ userId: id, fullName, position: `${position}, ${unit.name}`, email, phone: mobile })
