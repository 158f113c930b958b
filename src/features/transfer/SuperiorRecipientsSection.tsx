import { UserRound } from 'lucide-react'
import { useState } from 'react'
import { OrganizationSearchField } from '../../shared/units/OrganizationSearchField'
import { useControllerState } from '../../state/hooks'
import { DotsLoadingIndicator } from '../../ui_kit/busy/DotsLoadingIndicator'
import { RemoveButton } from '../../ui_kit/buttons/RemoveButton'
import { RemovableChip } from '../../ui_kit/rows/RemovableChip'
import { ExpandableGroupRow } from '../../ui_kit/sections/ExpandableGroupRow'
import { ExpandableSection } from '../../ui_kit/sections/ExpandableSection'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { ChosenUnit } from './Recipients'
import { chooseSuperiors } from './SuperiorPickerSheet'
import type { TransferController } from './TransferController'
import styles from './TransferRecipientsPanel.module.css'

/** The units whose managers get the document. */
export function SuperiorRecipientsSection({ transfer }: { transfer: TransferController }) {
  const t = useTexts()
  const { units, arriving } = useControllerState(transfer)
  /** How often the tree was opened. As the `key` of the search field, this clears the field each time. */
  const [treeVisits, setTreeVisits] = useState(0)
  const chooseFromTree = () => {
    setTreeVisits(treeVisits + 1)
    void chooseSuperiors(transfer)
  }
  return (
    <ExpandableSection title={t('label_transfer_boss')} count={units.length || undefined}>
      <div className={styles.section}>
        <OrganizationSearchField
          key={treeVisits}
          value=""
          chosen={units.map(({ unit }) => unit)}
          onSelect={(unit) => transfer.unitPicked(unit)}
        />
        <button type="button" className={styles.link} onClick={chooseFromTree}>
          {t('select_from_tree_organization')}
        </button>
        {arriving > 0 && <DotsLoadingIndicator />}
        {units.length > 0 && (
          <ul className={styles.list}>
            {units.map((chosen) => (
              <li key={chosen.unit.sysOrganizationId}>
                <UnitWithManagers transfer={transfer} chosen={chosen} />
              </li>
            ))}
          </ul>
        )}
      </div>
    </ExpandableSection>
  )
}

function UnitWithManagers({ transfer, chosen }: { transfer: TransferController; chosen: ChosenUnit }) {
  const { ids: takenOutIds } = useControllerState(chosen.takenOut)
  const { unit, managers, size } = chosen
  return (
    <ExpandableGroupRow
      header={
        <div className={styles.recipient}>
          <span>
            {unit.name} <small>({size - takenOutIds.size})</small>
          </span>
          <RemoveButton name={unit.name} onRemove={() => transfer.unitRemoved(chosen)} />
        </div>
      }
    >
      <ul className={styles.chips}>
        {managers
          .filter(({ sysUserId }) => !takenOutIds.has(sysUserId))
          .map((manager) => (
            <li key={manager.sysUserId}>
              <RemovableChip
                avatar={<UserRound size={16} aria-hidden />}
                label={manager.sysUser.fullName}
                onRemove={() => transfer.managerRemoved(chosen, manager)}
              />
            </li>
          ))}
      </ul>
    </ExpandableGroupRow>
  )
}
