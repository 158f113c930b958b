import { useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { CancelContinueBar } from '../../ui_kit/buttons/CancelContinueBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { OrganizationTreePicker } from './OrganizationTreePicker'

/**
 * Asks for units, such as those to which a search is limited. Gives an empty list when the person lifts that
 * limit, and undefined when everything stays as it was.
 *
 *   const units = await chooseUnits({ chosen: state.organizations })
 */
export const chooseUnits = ({ chosen, isMultiple = true }: UnitQuestion) =>
  navigation.show<readonly SysOrganization[]>(
    (close) => (
      <OrganizationSearchSheet
        chosen={chosen}
        isMultiple={isMultiple}
        onCancel={() => (isMultiple ? close([]) : navigation.leave())}
        onConfirm={close}
      />
    ),
    { leaveBy: 'back' },
  )

interface UnitQuestion {
  chosen: readonly SysOrganization[]
  /** One unit only when it is false. */
  isMultiple?: boolean
}

/** Keeps its own choice until it is confirmed. */
function OrganizationSearchSheet({ chosen, isMultiple, onCancel, onConfirm }: OrganizationSearchSheetProps) {
  const t = useTexts()
  const [units, setUnits] = useState(chosen)
  return (
    <SheetOrDialog title={t('search_by_organization')} tabletWidth="70%">
      <OrganizationTreePicker isMultiple={isMultiple} chosen={units} onChange={setUnits} />
      <CancelContinueBar
        cancelLabel={t(isMultiple ? 'cancel_search' : 'cancel')}
        continueLabel={t('confirm')}
        canContinue={units.length > 0}
        onCancel={onCancel}
        onContinue={() => onConfirm(units)}
      />
    </SheetOrDialog>
  )
}

interface OrganizationSearchSheetProps extends Required<UnitQuestion> {
  onCancel(): void
  onConfirm(units: readonly SysOrganization[]): void
}
