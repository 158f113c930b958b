import { useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { OrganizationTreePicker } from '../../shared/units/OrganizationTreePicker'
import { CancelContinueBar } from '../../ui_kit/buttons/CancelContinueBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { TransferController } from './TransferController'

/**
 * Lets people choose the units whose managers get the document. The sheet stays open until the managers have loaded.
 */
export async function chooseSuperiors(transfer: TransferController) {
  const chosen = await transfer.allUnits()
  await navigation.show(
    (close) => (
      <SuperiorPickerSheet
        chosen={chosen}
        onContinue={async (units) => (await transfer.unitsTicked(units)) && close()}
      />
    ),
    { leaveBy: 'back' },
  )
}

function SuperiorPickerSheet({ chosen, onContinue }: SuperiorPickerSheetProps) {
  const t = useTexts()
  const [units, setUnits] = useState(chosen)
  return (
    <SheetOrDialog title={t('select_boss_by_organization')} tabletWidth="70%">
      <OrganizationTreePicker isMultiple chosen={units} onChange={setUnits} />
      <CancelContinueBar
        canContinue={units.length > 0}
        onCancel={() => navigation.leave()}
        onContinue={() => onContinue(units)}
      />
    </SheetOrDialog>
  )
}

interface SuperiorPickerSheetProps {
  chosen: readonly SysOrganization[]
  onContinue(units: readonly SysOrganization[]): void
}
