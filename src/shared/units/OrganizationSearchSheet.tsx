import { useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { CancelContinueBar } from '../../ui_kit/buttons/CancelContinueBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { OrganizationTreePicker } from './OrganizationTreePicker'

/**
 * Asks for units. Gives undefined when everything stays as it was.
 *
 *   const units = await chooseUnits({ chosen: state.organizations })
 */
export const chooseUnits = ({ chosen, isMultiple = true, isFilter = false }: UnitQuestion) =>
  navigation.show<readonly SysOrganization[]>(
    (close) => (
      <OrganizationSearchSheet
        chosen={chosen}
        isMultiple={isMultiple}
        isFilter={isFilter}
        onCancel={() => (isFilter ? close([]) : navigation.leave())}
        onConfirm={close}
      />
    ),
    { leaveBy: 'back' },
  )

interface UnitQuestion {
  chosen: readonly SysOrganization[]
  /** One unit only when it is false. */
  isMultiple?: boolean
  /** A search is limited to them. That limit can be lifted, which gives an empty list. */
  isFilter?: boolean
}

/** Keeps its own choice until it is confirmed. */
function OrganizationSearchSheet({ chosen, isMultiple, isFilter, ...events }: OrganizationSearchSheetProps) {
  const t = useTexts()
  const [units, setUnits] = useState(chosen)
  return (
    <SheetOrDialog title={t('search_by_organization')} tabletWidth="70%">
      <OrganizationTreePicker isMultiple={isMultiple} chosen={units} onChange={setUnits} />
      <CancelContinueBar
        cancelLabel={t(isFilter ? 'cancel_search' : 'cancel')}
        continueLabel={t('confirm')}
        canContinue={units.length > 0}
        onCancel={events.onCancel}
        onContinue={() => events.onConfirm(units)}
      />
    </SheetOrDialog>
  )
}

interface OrganizationSearchSheetProps extends Required<UnitQuestion> {
  onCancel(): void
  onConfirm(units: readonly SysOrganization[]): void
}
