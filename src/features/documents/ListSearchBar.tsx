import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { FilterButton } from '../../ui_kit/buttons/FilterButton'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { openFilterSheet } from './AdvancedFilterBottomSheet'
import styles from './ListSearchBar.module.css'

export function ListSearchBar({ list }: { list: DocumentListController }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { typedKeyword, isDefaultFilter } = useControllerState(list)
  return (
    <header className={styles.bar}>
      {isTablet && <h1>{t('list_document')}</h1>}
      <search className={styles.search}>
        <AppTextField
          hint={t('hint_search_document')}
          searchIcon="start"
          value={typedKeyword}
          onChange={(text) => list.keywordTyped(text)}
          onClear={() => list.keywordSubmitted('')}
          onSubmit={(text) => list.keywordSubmitted(text)}
        />
        <FilterButton
          look={isTablet ? 'framed' : 'plain'}
          isInForce={!isDefaultFilter}
          onClick={() => (isTablet ? list.filterToggled() : openFilterSheet(list))}
        />
      </search>
    </header>
  )
}
