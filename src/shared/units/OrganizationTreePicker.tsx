import { useEffect, useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { OrganizationSearchResults } from './OrganizationSearchResults'
import { OrganizationTree } from './OrganizationTree'
import { organizationTree } from './OrganizationTreeController'
import styles from './OrganizationTreePicker.module.css'
import type { UnitChoice } from './UnitRow'
import { withTickChanged } from './unitSelection'

/**
 * Lets people choose units in the tree of the bank, or by name. The tree fills the height of its parent element.
 *
 *   <OrganizationTreePicker isMultiple chosen={units} onChange={setUnits} />
 */
export function OrganizationTreePicker({ chosen, isMultiple, selectOnTap, onChange }: TreePickerProps) {
  const t = useTexts()
  const [bank] = useState(organizationTree)
  const [text, setText] = useState('')
  const keyword = text.trim()

  useEffect(() => void bank.tree.show(), [bank])

  const choice: UnitChoice = {
    chosen,
    by: selectOnTap ? 'tap' : isMultiple ? 'checkbox' : 'radio',
    choose: (unit) => onChange(isMultiple ? withTickChanged(chosen, unit) : [unit]),
  }
  const search = (next: string) => {
    setText(next)
    void bank.all.show()
  }

  return (
    <div className={styles.picker}>
      <AppTextField hint={t('find_org')} searchIcon="end" value={text} onChange={search} />
      <div className={styles.area}>
        <div className={styles.tree} inert={keyword !== ''}>
          <LoadedView loaded={bank.tree}>
            {(tree) => <OrganizationTree value={tree} onOpen={bank.unitOpened} choice={choice} />}
          </LoadedView>
        </div>
        {keyword && (
          <div className={styles.results}>
            <LoadedView loaded={bank.all}>
              {(units) => <OrganizationSearchResults units={units} keyword={keyword} choice={choice} />}
            </LoadedView>
          </div>
        )}
      </div>
    </div>
  )
}

interface TreePickerProps {
  chosen: readonly SysOrganization[]
  isMultiple?: boolean
  /** Whether a tap on its row chooses a unit. By default there is a control at the end of the row. */
  selectOnTap?: boolean
  onChange(chosen: readonly SysOrganization[]): void
}
