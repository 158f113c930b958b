import { useEffect, useState } from 'react'
import { DocumentListController } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { usePageShown } from '../../ui_kit/navigator/usePageShown'
import { ListWithDetail } from '../../ui_kit/panes/ListWithDetail'
import { ListHeader } from '../../ui_kit/search/ListHeader'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { DocumentDetailPane } from './DocumentDetailPane'
import { DocumentFilterPanel, openDocumentFilter } from './DocumentFilter'
import { DocumentList } from './DocumentList'
import { DocumentTabsView } from './DocumentTabsView'

/** The documents that the person has received; on the tablet with the chosen one beside them. */
export function DocumentListScreen() {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const [list] = useState(() => DocumentListController.ofSession())
  const { isFilterOpen, isDefaultFilter, typedKeyword } = useControllerState(list)

  useEffect(() => {
    void list.listOpened()
    // A tap on a document shall not wait for its code. What goes wrong is told then.
    navigation.load('detail_document').catch(() => {})
  }, [list])
  usePageShown(() => list.listOpened())

  return (
    <ListWithDetail
      label={t('list_document')}
      detail={<DocumentDetailPane list={list} />}
      panel={isFilterOpen && <DocumentFilterPanel list={list} />}
    >
      <ListHeader
        title={t('list_document')}
        hint={t('hint_search_document')}
        value={typedKeyword}
        isFiltered={!isDefaultFilter}
        onChange={(text) => list.keywordTyped(text)}
        onSearch={(text) => list.keywordSubmitted(text)}
        onFilter={() => (isTablet ? list.filterShown(true) : openDocumentFilter(list))}
      />
      <DocumentTabsView list={list} />
      <DocumentList list={list} />
    </ListWithDetail>
  )
}
