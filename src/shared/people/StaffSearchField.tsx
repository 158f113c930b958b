import { PageRequest } from '../../models/paging'
import { EmployeeRepository } from '../../services/people/EmployeeRepository'
import type { StaffContact } from '../../services/people/StaffContact'
import { type DropdownLook, DropdownSearchField } from '../../ui_kit/dropdowns/DropdownSearchField'
import { type FindSuggestions, useSuggestions } from '../../ui_kit/dropdowns/SuggestionController'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { StaffSuggestionRow } from './StaffSuggestionRow'

/** Finds a member of staff by name, user name or mail address. */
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

/** Finds people who will carry out a task. Each pick is added to the form's list. */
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

/** Finds the person in charge, whose name then stays in the field. */
export function OfficerSearchField({ name, hint, ...field }: OfficerSearchFieldProps) {
  const t = useTexts()
  return <StaffSearchField {...field} value={name} hint={hint ?? t('input_name_officer')} />
}

/** Returns the first ten people who match the text. An empty text matches everybody. */
export const findStaff: FindSuggestions<StaffContact> = async (text, signal) => {
  const page = new PageRequest({ page: 0, size: 10 })
  return (await new EmployeeRepository().searchEmployees(text, page, { signal })).listEmp
}

const findNamed: FindSuggestions<StaffContact> = (text, signal) => (text ? findStaff(text, signal) : [])

interface StaffSearchFieldProps extends DropdownLook {
  /** The text that stays in the field. Without `value`, the field is emptied after each pick. */
  value?: string
  /** These people are marked among the suggestions. */
  chosen?: readonly StaffContact[]
  /** The text beside the people in `chosen`. */
  chosenNote?: string
  /** Finds the people to suggest. By default nobody is suggested for an empty text. */
  find?: FindSuggestions<StaffContact>
  onSelect(person: StaffContact): void
  onClear?(): void
}

interface PerformerSearchFieldProps {
  chosen: readonly StaffContact[]
  /** Also called for a person who is chosen already. */
  onSelect(person: StaffContact): void
}

interface OfficerSearchFieldProps extends Partial<Omit<DropdownLook, 'look'>> {
  /** "" if nobody is chosen. */
  name: string
  onSelect(person: StaffContact): void
  onClear(): void
}
