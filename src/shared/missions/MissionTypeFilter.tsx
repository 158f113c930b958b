import type { MissionType } from '../../services/missions/MissionCatalog'
import { useController, useControllerState } from '../../state/hooks'
import { Ticked } from '../../state/Ticked'
import { CancelContinueBar } from '../../ui_kit/buttons/CancelContinueBar'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { TapField } from '../../ui_kit/fields/TapField'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './MissionTypeFilter.module.css'

/** Shows the chosen types of missions. A tap lets people choose others. No type means all. */
export function MissionTypeFilter({ allTypes, chosenTypes, onChange }: MissionTypeFilterProps) {
  const t = useTexts()
  const names = chosenTypes.map(({ name }) => name).join(', ') || t('all_types')
  const choose = async () => {
    const chosen = await navigation.show<readonly MissionType[]>(
      (close) => <MissionTypePickerDialog allTypes={allTypes} chosenTypes={chosenTypes} onConfirm={close} />,
      { leaveBy: 'back' },
    )
    if (chosen) onChange(chosen)
  }
  return <TapField label={t('mission_types')} value={names} onTap={choose} />
}

interface MissionTypeFilterProps {
  allTypes: readonly MissionType[]
  chosenTypes: readonly MissionType[]
  onChange(types: readonly MissionType[]): void
}

function MissionTypePickerDialog({ allTypes, chosenTypes, onConfirm }: MissionTypePickerDialogProps) {
  const t = useTexts()
  const chosen = useController(() => new Ticked(({ missionTypeId }) => missionTypeId, chosenTypes))
  const { ids } = useControllerState(chosen)
  // Types without an id can't be chosen, because only the ids are sent to the bank.
  const types = allTypes.filter(({ missionTypeId }) => missionTypeId !== 0)
  return (
    <PopupDialog width={500}>
      <DialogTitleBar title={t('choose_mission_types')} />
      <div className={styles.types}>
        {types.map((type) => (
          <label key={type.missionTypeId}>
            <input
              type="checkbox"
              checked={ids.has(type.missionTypeId)}
              onChange={() => chosen.toggle(type)}
            />
            {type.name}
          </label>
        ))}
      </div>
      <CancelContinueBar
        canContinue
        continueLabel={t('confirm')}
        onCancel={() => navigation.leave()}
        onContinue={() => onConfirm(chosen.state.rows)}
      />
    </PopupDialog>
  )
}

interface MissionTypePickerDialogProps extends Omit<MissionTypeFilterProps, 'onChange'> {
  onConfirm(types: readonly MissionType[]): void
}
