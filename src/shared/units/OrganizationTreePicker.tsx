import { RotateCw } from 'lucide-react'
import { useEffect, useState } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import { useControllerState } from '../../state/hooks'
import { DotsLoadingIndicator } from '../../ui_kit/busy/DotsLoadingIndicator'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { OrganizationSearchResults } from './OrganizationSearchResults'
import { OrganizationTree } from './OrganizationTree'
import { OrganizationTreeController } from './OrganizationTreeController'
import styles from './OrganizationTreePicker.module.css'
import type { UnitChoice } from './UnitRow'
import { withTickChanged } from './unitSelection'

/**
 * Chooses units in the tree of the bank, or by name. It fills the height that it is given.
 *
 *   <OrganizationTreePicker isMultiple chosen={units} onChange={setUnits} />
 */
export function OrganizationTreePicker({ chosen, isMultiple, selectOnTap, onChange }: TreePickerProps) {
  const t = useTexts()
  const [tree] = useState(OrganizationTreeController.ofSession)
  const { rootUnit, searchUnits, treeStatus } = useControllerState(tree)
  const [text, setText] = useState('')
  const keyword = text.trim()

  useEffect(() => void tree.treeOpened(), [tree])

  const choice: UnitChoice = {
    chosen,
    by: selectOnTap ? 'tap' : isMultiple ? 'checkbox' : 'radio',
    choose: (unit) => onChange(isMultiple ? withTickChanged(chosen, unit) : [unit]),
  }
  const search = (next: string) => {
    setText(next)
    void tree.searchOpened()
  }
  const failed = (retry: () => unknown) =>
    treeStatus === 'failure' && (
      <EmptyDataView message={t('error_data')} action={{ label: t('retry'), icon: RotateCw, run: retry }} />
    )

  return (
    <div className={styles.picker}>
      <AppTextField hint={t('find_org')} searchIcon="end" value={text} onChange={search} />
      <div className={styles.area}>
        <div className={styles.tree} inert={keyword !== ''}>
          {rootUnit ? <OrganizationTree tree={tree} choice={choice} /> : failed(tree.treeOpened)}
        </div>
        {keyword && (
          <div className={styles.results}>
            {searchUnits ? (
              <OrganizationSearchResults units={searchUnits} keyword={keyword} choice={choice} />
            ) : (
              failed(tree.searchOpened) || <DotsLoadingIndicator />
            )}
          </div>
        )}
      </div>
    </div>
  )
}

interface TreePickerProps {
  chosen: readonly SysOrganization[]
  isMultiple?: boolean
  /** A tap on its row chooses a unit, instead of a control at the end of the row. */
  selectOnTap?: boolean
  onChange(chosen: readonly SysOrganization[]): void
}
