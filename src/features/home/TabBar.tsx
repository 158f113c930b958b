import { useEffect, useState } from 'react'
import { DocumentTab } from '../../services/documents/DocumentTab'
import { statusFilters } from '../../services/documents/filterCatalogs'
import { documentList, listKey } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { CountBadge } from './CountBadge'
import type { MainMenuProps } from './MainScreen'
import styles from './TabBar.module.css'

export function TabBar({ pages, shown, parleyUnread, onSelect }: MainMenuProps) {
  const t = useTexts()
  const counts: Record<string, number> = { '/documentList': useDocumentTotal(), '/parley': parleyUnread }
  return (
    <nav className={styles.bar} aria-label={t('main_menu')}>
      {pages.map((page) => {
        const { route, label, icon: Icon } = page
        const count = counts[route] ?? 0
        return (
          <button
            key={route}
            type="button"
            aria-current={page === shown ? 'page' : undefined}
            aria-description={count > 0 ? t('unread') : undefined}
            onClick={() => onSelect(page)}
          >
            <span className={styles.icon}>
              <Icon size={24} aria-hidden />
              <CountBadge count={count} />
            </span>
            {t(label)}
          </button>
        )
      })}
    </nav>
  )
}

/**
 * Returns the number on the tab for documents: the total of the list, if it was opened for unread received documents.
 * Otherwise 0.
 */
function useDocumentTotal() {
  const [list] = useState(documentList)
  useEffect(() => void list.listOpened(), [list])
  const { isCounted } = useControllerState(list)
  const { totals } = useControllerState(list.documents)
  const { value: marked } = useControllerState(statusFilters())
  const isReceived =
    marked?.statusDocument.find(({ isDefault }) => isDefault)?.typeId === DocumentTab.received
  const isUnread = marked?.statusProcessing.find(({ isDefault }) => isDefault)?.statusId === 0
  const showsTotal = isCounted ?? (isReceived && isUnread)
  return showsTotal ? (totals.get(listKey(DocumentTab.received, null)) ?? 0) : 0
}
