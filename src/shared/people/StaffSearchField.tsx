import { PageRequest } from '../../models/paging'
import { EmployeeRepository } from '../../services/people/EmployeeRepository'
import type { StaffContact } from '../../services/people/StaffContact'
import { type DropdownLook, DropdownSearchField } from '../../ui_kit/dropdowns/DropdownSearchField'
import { type FindSuggestions, useSuggestions } from '../../ui_kit/dropdowns/SuggestionController'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { StaffSuggestionRow } from './StaffSuggestionRow'

/** Finds a member of staff by name, user name or mail, and hands each pick to the form. */
export function StaffSearchField({
  chosen = [],
  chosenNote,
  find = findNamed,
  ...field
}: StaffSearchFieldProps) {
  const t = useTexts()
  const noteOf = ({ staffId }: StaffContact) =>
    chosen.some((person) => person.staffId === staffId) ? (chosenNote ?? t('user_selected')) : undefined
  return (
    <DropdownSearchField
      look="search"
      {...field}
      {...useSuggestions(find)}
      idOf={({ staffId }) => staffId}
      row={(person) => <StaffSuggestionRow person={person} chosenNote={noteOf(person)} />}
    />
  )
}

/** For the people who carry something out: the form's list of them grows by each pick. */
export function PerformerSearchField({ chosen, onSelect }: PerformerSearchFieldProps) {
  const t = useTexts()
  return (
    <StaffSearchField
      hint={t('input_name_user_perform')}
      chosen={chosen}
      chosenNote={t('user_exists_in_ds_user_perform')}
      onSelect={onSelect}
    />
  )
}

/** For the one person in charge, whose name stays in the field. */
export function OfficerSearchField({ name, hint, ...field }: OfficerSearchFieldProps) {
  const t = useTexts()
  return <StaffSearchField {...field} value={name} hint={hint ?? t('input_name_officer')} />
}

/** The first ten whom the text fits; everybody fits an empty one. */
export const findStaff: FindSuggestions<StaffContact> = async (text, signal) => {
  const page = new PageRequest({ page: 0, size: 10 })
  return (await new EmployeeRepository().searchEmployees(text, page, { signal })).listEmp
}

const findNamed: FindSuggestions<StaffContact> = (text, signal) => (text ? findStaff(text, signal) : [])

interface StaffSearchFieldProps extends DropdownLook {
  /** Stays in the field. Without it each pick empties the field for the next one. */
  value?: string
  /** Marked among the suggestions. */
  chosen?: readonly StaffContact[]
  /** The mark's text. */
  chosenNote?: string
  /** Nobody is suggested for an empty text, unless this does. */
  find?: FindSuggestions<StaffContact>
  onSelect(person: StaffContact): void
  onClear?(): void
}

interface PerformerSearchFieldProps {
  chosen: readonly StaffContact[]
  /** Also with somebody who is chosen already. */
  onSelect(person: StaffContact): void
}

interface OfficerSearchFieldProps extends Partial<Omit<DropdownLook, 'look'>> {
  /** Empty while there is no officer. */
  name: string
  onSelect(person: StaffContact): void
  onClear(): void
}
