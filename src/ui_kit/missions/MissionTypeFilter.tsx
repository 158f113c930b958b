import { useState } from 'react'
import type { MissionType } from '../../services/missions/MissionCatalog'
import { CancelContinueBar } from '../buttons/CancelContinueBar'
import { DialogTitleBar } from '../dialogs/DialogTitleBar'
import { PopupDialog } from '../dialogs/PopupDialog'
import { TapField } from '../fields/TapField'
import { navigation } from '../navigator/NavigationService'
import { useTexts } from '../texts/LanguageController'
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
