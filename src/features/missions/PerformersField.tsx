import type { StaffContact } from '../../services/people/StaffContact'
import { PersonPicture } from '../../shared/people/PersonPicture'
import { PerformerSearchField } from '../../shared/people/StaffSearchField'
import { ChosenRows } from './ChosenRows'

/** The people who carry out a mission, with a search field for adding them. */
export function PerformersField({ people, onChange }: PerformersFieldProps) {
  const add = (person: StaffContact) => {
    if (!people.some(({ staffId }) => staffId === person.staffId)) onChange([...people, person])
  }
  return (
    <>
      <PerformerSearchField chosen={people} onSelect={add} />
      <ChosenRows
        chosen={people}
        marks="numbers"
        idOf={({ staffId }) => staffId}
        nameOf={({ fullName }) => fullName}
        onChange={onChange}
      >
        {(person) => (
          <>
            <PersonPicture person={person} size={32} />
            <div>
              {person.fullName} <small>({person.loginName})</small>
              <br />
              <small>{person.groupName}</small>
            </div>
          </>
        )}
      </ChosenRows>
    </>
  )
}

interface PerformersFieldProps {
  people: readonly StaffContact[]
  onChange(people: readonly StaffContact[]): void
}
