import { useEffect, useState } from 'react'
import { documentList } from '../../shared/documents/DocumentListController'
import { ListWithSearch } from '../../shared/filters/ListWithSearch'
import { useControllerState } from '../../state/hooks'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { DocumentDetailPane } from './DocumentDetailPane'
import { DocumentList } from './DocumentList'
import { DocumentTabsView } from './DocumentTabsView'
import { documentFilter } from './filterRows'

/** The documents that the person has received. On tablets the chosen one is open beside the list. */
export function DocumentListScreen() {
  const t = useTexts()
  const [list] = useState(documentList)
  const { isDefaultFilter } = useControllerState(list)

  useEffect(() => {
    void list.listOpened()
    // Load the code for documents before people tap one. If this fails, they are told after the tap.
    navigation.load('detail_document').catch(() => {})
  }, [list])

  return (
    <ListWithSearch
      title={t('list_document')}
      hint={t('hint_search_document')}
      search={list.search}
      filter={() => documentFilter(list.state.documentTypeId)}
      isFiltered={!isDefaultFilter}
      detail={<DocumentDetailPane list={list} />}
    >
      <DocumentTabsView list={list} />
      <DocumentList list={list} />
    </ListWithSearch>
  )
}
