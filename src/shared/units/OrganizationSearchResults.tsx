import { useRef } from 'react'
import { containsText } from '../../models/diacritics'
import type { SysOrganization } from '../../models/UserInfo'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { VirtualRows } from '../../ui_kit/lists/VirtualRows'
import { HighlightedText } from '../../ui_kit/texts/HighlightedText'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './OrganizationSearchResults.module.css'
import { type UnitChoice, UnitRow } from './UnitRow'
import { pathLabelOf } from './unitSelection'

/** The units whose names contain the keyword, each with the units above it. */
export function OrganizationSearchResults({ units, keyword, choice }: OrganizationSearchResultsProps) {
  const t = useTexts()
  const scroller = useRef<HTMLDivElement>(null)
  const found = units.filter(({ name }) => containsText(name, keyword))
  return (
    <div ref={scroller} className={styles.results}>
      <p className={styles.count} role="status">
        {t('org_result_count').replace('{count}', `${found.length}`)}
      </p>
      {found.length === 0 && <EmptyDataView message={t('no_search_result')} />}
      <VirtualRows
        key={keyword}
        rows={found}
        keyOf={({ sysOrganizationId }) => sysOrganizationId}
        scrollRef={scroller}
      >
        {(unit) => (
          <UnitRow unit={unit} choice={choice}>
            <HighlightedText text={unit.name} part={keyword} isMarkedOnce />
            <small>{pathLabelOf(unit)}</small>
          </UnitRow>
        )}
      </VirtualRows>
    </div>
  )
}

interface OrganizationSearchResultsProps {
  units: readonly SysOrganization[]
  keyword: string
  choice: UnitChoice
}
