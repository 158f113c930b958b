import type { StaffContact } from '../../services/people/StaffContact'
import { SuggestionRow } from '../../ui_kit/dropdowns/SuggestionRow'
import { PersonPicture } from './PersonPicture'

export function StaffSuggestionRow({ person, chosenNote }: StaffSuggestionRowProps) {
  return (
    <SuggestionRow picture={<PersonPicture person={person} size={24} />} note={chosenNote}>
      {`${person.fullName} (${person.loginName})`}
    </SuggestionRow>
  )
}

interface StaffSuggestionRowProps {
  person: StaffContact
  /** Shown if the person is chosen already. */
  chosenNote?: string | undefined
}
