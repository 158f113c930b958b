import type { ReactNode } from 'react'
import { useControllerState } from '../../state/hooks'
import type { ListSearch } from '../../state/ListSearch'
import { useLayout } from '../../ui_kit/look/useLayout'
import { ListWithDetail } from '../../ui_kit/panes/ListWithDetail'
import { ListHeader } from '../../ui_kit/search/ListHeader'
import { useSearchBar } from '../../ui_kit/search/useSearchBar'
import { FilterPanel } from './FilterPanel'
import { openFilterSheet } from './FilterSheet'
import type { ListFilter } from './ListFilter'

/**
 * A list page with search and filter. The filter opens as a sheet on phones, and over the list on tablets. Tablets show
 * the selected row beside the list.
 *
 *   <ListWithSearch
 *     title={t('list_document')}
 *     hint={t('hint_search_document')}
 *     search={list.search}
 *     filter={() => ({ rows: filterRowsOf(list.state.tab), cleared: emptyFilter })}
 *     isFiltered={!equal(filter, emptyFilter)}
 *     detail={<DocumentDetailPane list={list} />}
 *   >
 *     <DocumentList list={list} />
 *   </ListWithSearch>
 */
export function ListWithSearch<Filter extends object>({
  search,
  filter,
  detail,
  children,
  ...header
}: ListWithSearchProps<Filter>) {
  const isTablet = useLayout() === 'tablet'
  const { isPanelOpen } = useControllerState(search)
  const openFilter = () => (isTablet ? search.panelShown(true) : void openFilterSheet(search, filter()))
  return (
    <ListWithDetail
      label={header.title}
      detail={detail}
      panel={isPanelOpen && <FilterPanel search={search} filter={filter} hint={header.hint} />}
    >
      <ListHeader {...header} {...useSearchBar(search)} onFilter={openFilter} />
      {children}
    </ListWithDetail>
  )
}

interface ListWithSearchProps<Filter extends object> {
  title: string
  hint: string
  search: ListSearch<Filter>
  /** Called when the filter opens. */
  filter: () => ListFilter<Filter>
  isFiltered: boolean
  /** By default, a page over others has a back button, and a page of the main screen has none. */
  hasBack?: boolean
  detail: ReactNode
  children: ReactNode
}
