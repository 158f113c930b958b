import { useState } from 'react'
import type { MissionType } from '../../services/missions/MissionCatalog'
import { CancelContinueBar } from '../../ui_kit/buttons/CancelContinueBar'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { TapField } from '../../ui_kit/fields/TapField'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './MissionTypeFilter.module.css'

/** Shows which types of missions are chosen, none meaning all; a tap is there to choose others. */
export function MissionTypeFilter({ allTypes, chosenTypes, onChange }: MissionTypeFilterProps) {
  const t = useTexts()
  const names = chosenTypes.map(({ name }) => name).join(', ') || t('all_types')
  const choose = async () => {
    const chosen = await navigation.show<readonly MissionType[]>((close) => (
      <MissionTypePickerDialog allTypes={allTypes} chosenTypes={chosenTypes} onClose={close} />
    ))
    if (chosen) onChange(chosen)
  }
  return <TapField label={t('mission_types')} value={names} onTap={choose} />
}

interface MissionTypeFilterProps {
  allTypes: readonly MissionType[]
  chosenTypes: readonly MissionType[]
  onChange(types: readonly MissionType[]): void
}

function MissionTypePickerDialog({ allTypes, chosenTypes, onClose }: MissionTypePickerDialogProps) {
  const t = useTexts()
  const [chosen, setChosen] = useState(chosenTypes)
  const toggle = (type: MissionType) => {
    const others = chosen.filter(({ missionTypeId }) => missionTypeId !== type.missionTypeId)
    setChosen(others.length < chosen.length ? others : [...chosen, type])
  }
  return (
    <PopupDialog width={500} barrierDismissible={false}>
      <DialogTitleBar title={t('choose_mission_types')} onClose={() => onClose()} />
      <div className={styles.types}>
        {allTypes.map((type) => (
          <label key={type.missionTypeId}>
            <input
              type="checkbox"
              checked={chosen.some(({ missionTypeId }) => missionTypeId === type.missionTypeId)}
              onChange={() => toggle(type)}
            />
            {type.name}
          </label>
        ))}
      </div>
      <CancelContinueBar
        canContinue
        continueLabel={t('confirm')}
        onCancel={() => onClose()}
        onContinue={() => onClose(chosen)}
      />
    </PopupDialog>
  )
}

interface MissionTypePickerDialogProps extends Omit<MissionTypeFilterProps, 'onChange'> {
  /** Without types when the choice stays as it was. */
  onClose(types?: readonly MissionType[]): void
}
