import type { SysOrganization } from '../../models/UserInfo'
import { OrganizationRepository } from '../../services/units/OrganizationRepository'
import { DropdownSearchField } from '../../ui_kit/dropdowns/DropdownSearchField'
import { type FindSuggestions, useSuggestions } from '../../ui_kit/dropdowns/SuggestionController'
import { SuggestionRow } from '../../ui_kit/dropdowns/SuggestionRow'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { isChosen } from './unitSelection'

export function OrganizationSearchField({ chosen = [], chosenNote, ...field }: OrganizationSearchFieldProps) {
  const t = useTexts()
  const note = chosenNote ?? t('user_exists_in_transfer_document')
  return (
    <DropdownSearchField
      {...field}
      {...useSuggestions(findUnits)}
      look="search"
      hint={t('search_organization')}
      idOf={({ sysOrganizationId }) => sysOrganizationId}
      row={(unit) => (
        <SuggestionRow note={isChosen(chosen, unit) ? note : undefined}>{unit.name}</SuggestionRow>
      )}
    />
  )
}

interface OrganizationSearchFieldProps {
  /** The text that stays in the field. Without `value`, the field is emptied after each pick. */
  value?: string
  /** These units are marked among the suggestions. */
  chosen?: readonly SysOrganization[]
  /** The text beside the units in `chosen`. */
  chosenNote?: string
  hasError?: boolean
  onSelect(unit: SysOrganization): void
  onClear?(): void
}

const findUnits: FindSuggestions<SysOrganization> = async (name, signal) =>
  name ? (await new OrganizationRepository().searchOrgsByName(name, { signal })).content : []
