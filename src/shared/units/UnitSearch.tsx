import { Network } from 'lucide-react'
import { useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { OrganizationSearchField } from './OrganizationSearchField'
import { chooseUnits } from './OrganizationSearchSheet'
import styles from './UnitSearch.module.css'
import { isChosen } from './unitSelection'

/**
 * Finds units by their names, or in the tree of the bank. A single unit stays in the field. With `isMultiple`, the
 * caller shows the chosen units:
 *
 *   <UnitSearch isMultiple chosen={units} onChange={setUnits} />
 */
export function UnitSearch({ chosen, isMultiple = false, name, hasError, onChange }: UnitSearchProps) {
  const t = useTexts()
  /** The `key` of the field. Opening the tree changes it, which clears the text that people typed before. */
  const [treeVisits, setTreeVisits] = useState(0)
  const add = (unit: SysOrganization) => {
    if (!isMultiple) onChange([unit])
    else if (!isChosen(chosen, unit)) onChange([...chosen, unit])
  }
  const chooseFromTree = async () => {
    setTreeVisits(treeVisits + 1)
    const units = await chooseUnits({ chosen, isMultiple })
    if (units) onChange(units)
  }
  return (
    <div className={styles.search}>
      <OrganizationSearchField
        key={treeVisits}
        value={isMultiple ? undefined : name}
        chosen={isMultiple ? chosen : []}
        chosenNote={t('user_selected')}
        hasError={hasError}
        onSelect={add}
        onClear={isMultiple ? undefined : () => onChange([])}
      />
      <IconButton icon={Network} label={t('search_by_organization')} onClick={chooseFromTree} />
    </div>
  )
}

interface UnitSearchProps {
  chosen: readonly SysOrganization[]
  isMultiple?: boolean
  name?: string
  hasError?: boolean
  onChange(units: readonly SysOrganization[]): void
}
