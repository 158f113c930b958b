import { useEffect, useState } from 'react'
import { DocumentListController } from '../../shared/documents/DocumentListController'
import { useControllerState, useNotices } from '../../state/hooks'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { AdvancedDocumentFilterSheet } from './AdvancedDocumentFilterSheet'
import { DocumentDetailPane } from './DocumentDetailPane'
import { DocumentList } from './DocumentList'
import styles from './DocumentListScreen.module.css'
import { DocumentTabsView } from './DocumentTabsView'
import { ListSearchBar } from './ListSearchBar'

/** The documents that the person has received; on the tablet with the chosen one beside them. */
export function DocumentListScreen() {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const [list] = useState(() => DocumentListController.ofSession())
  const isCovered = useControllerState(list).isFilterOpen && isTablet

  useEffect(() => void list.listOpened(), [list])
  useNotices(list, (message) => showStatusToast('success', t(message)))

  return (
    <main className={styles.page}>
      <section className={styles.list} aria-label={t('list_document')} inert={isCovered}>
        <ListSearchBar list={list} />
        <DocumentTabsView list={list} />
        <div className={styles.rows}>
          <DocumentList list={list} />
        </div>
      </section>
      {isCovered && <AdvancedDocumentFilterSheet list={list} />}
      {isTablet && <DocumentDetailPane list={list} />}
    </main>
  )
}
