import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { emptyFilter } from '../../services/documents/DocumentFilterValues'
import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { FilterPanel } from '../../shared/filters/FilterPanel'
import { chooseFilter } from '../../shared/filters/FilterSheet'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { filterRowsOf } from './filterRows'

/** The phone's filter. */
export async function openDocumentFilter(list: DocumentListController) {
  const { documentTypeId, filter: values, ...sources } = list.state
  const rows = filterRowsOf(documentTypeId, 'phone', sourcesOf(sources))
  const filter = await chooseFilter({ rows, values, cleared: emptyFilter() })
  if (filter) await list.filterApplied(filter)
}

/** The tablet's filter, which lies over the list. */
export function DocumentFilterPanel({ list }: { list: DocumentListController }) {
  const t = useTexts()
  const { documentTypeId, filter, typedKeyword, ...sources } = useControllerState(list)
  return (
    <FilterPanel
      rows={filterRowsOf(documentTypeId, 'tablet', sourcesOf(sources))}
      values={filter}
      keyword={typedKeyword}
      hint={t('hint_search_document')}
      onSearch={(values, keyword) => list.panelApplied(values, keyword)}
      onClear={() => list.panelCleared()}
      onLeave={() => list.filterShown(false)}
    />
  )
}

const sourcesOf = ({ statusFilter, filterCatalog }: CatalogsOfList) => ({
  statusFilter,
  catalog: filterCatalog ?? new DocumentFilterCatalog(),
  user: SessionStore.current.user,
})

type CatalogsOfList = Pick<DocumentListController['state'], 'statusFilter' | 'filterCatalog'>
