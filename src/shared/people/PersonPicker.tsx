import type { StaffContact } from '../../services/people/StaffContact'
import { RemoveButton } from '../../ui_kit/buttons/RemoveButton'
import { useLayout } from '../../ui_kit/look/useLayout'
import { RemovableChip } from '../../ui_kit/rows/RemovableChip'
import styles from './PersonPicker.module.css'
import { PersonPicture } from './PersonPicture'
import { findStaff, StaffSearchField } from './StaffSearchField'

/**
 * Lets people pick members of staff, who are listed below the field. With `isSingle` they pick one, whose name stays in
 * the field.
 *
 *   <PersonPicker hint={t('add_member')} chosen={members} onChange={setMembers} />
 */
export function PersonPicker({ chosen, name = '', isSingle = false, onChange, ...field }: PersonPickerProps) {
  const pick = (person: StaffContact) => {
    if (chosen.some(({ staffId }) => staffId === person.staffId)) return
    onChange(isSingle ? [person] : [...chosen, person])
  }
  const remove = (person: StaffContact) => onChange(chosen.filter((each) => each !== person))
  const shownName = chosen[0]?.fullName ?? name
  return (
    <>
      <StaffSearchField
        {...field}
        look="dropdown"
        find={findStaff}
        value={isSingle ? shownName : ''}
        chosen={chosen}
        onSelect={pick}
        onClear={isSingle && shownName ? () => onChange([]) : undefined}
      />
      {!isSingle && chosen.length > 0 && <ChosenPeople people={chosen} onRemove={remove} />}
    </>
  )
}

interface PersonPickerProps {
  hint: string
  chosen: readonly StaffContact[]
  /** Shown while nobody is chosen, for a person of whom only the name is known. */
  name?: string
  isSingle?: boolean
  hasError?: boolean
  disabled?: boolean
  onChange(chosen: readonly StaffContact[]): void
}

function ChosenPeople({ people, onRemove }: ChosenPeopleProps) {
  const isTablet = useLayout() === 'tablet'
  return (
    <ul className={styles.people}>
      {people.map((person) => (
        <li key={person.staffId}>
          {isTablet ? (
            <div className={styles.person}>
              <PersonPicture person={person} size={40} />
              <div>
                {person.fullName}
                <small>{person.email}</small>
              </div>
              <RemoveButton name={person.fullName} onRemove={() => onRemove(person)} />
            </div>
          ) : (
            <RemovableChip
              avatar={<PersonPicture person={person} size={24} />}
              label={person.fullName}
              onRemove={() => onRemove(person)}
            />
          )}
        </li>
      ))}
    </ul>
  )
}

interface ChosenPeopleProps {
  people: readonly StaffContact[]
  onRemove(person: StaffContact): void
}
