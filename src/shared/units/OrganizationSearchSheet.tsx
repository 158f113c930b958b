import { useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { CancelContinueBar } from '../../ui_kit/buttons/CancelContinueBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { OrganizationTreePicker } from './OrganizationTreePicker'

/**
 * Lets people choose units. Returns undefined if nothing changes.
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
  /** True by default. If false, people choose a single unit. */
  isMultiple?: boolean
  /** Whether the units limit a search. People can remove that limit, which returns an empty list. */
  isFilter?: boolean
}

/** The caller receives the choice only when people confirm it. */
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
