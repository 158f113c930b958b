import { CircleMinus } from 'lucide-react'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentTab } from '../../services/documents/DocumentTab'
import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentList.module.css'
import { DocumentListCard } from './DocumentListCard'
import { documentToOpen } from './rules'
import { SwipeRow } from './SwipeRow'

/** A tap opens a document: on the phone over the list, on the tablet beside it. */
export function DocumentList({ list }: { list: DocumentListController }) {
  const isTablet = useLayout() === 'tablet'
  const Row = isTablet ? SelectableRow : OpeningRow
  return (
    <PagedListView list={list.documents}>
      {(document, index) => <Row list={list} document={document} index={index} />}
    </PagedListView>
  )
}

function SelectableRow({ list, document, index }: RowProps) {
  const { documentTypeId } = useControllerState(list)
  const { selectedIndex } = useControllerState(list.documents)
  return (
    <button
      type="button"
      className={styles.row}
      aria-current={index === selectedIndex || undefined}
      data-before-chosen={index + 1 === selectedIndex || undefined}
      onClick={() => list.documents.select(index)}
    >
      <DocumentListCard document={document} showsDeadline={documentTypeId === DocumentTab.followed} />
    </button>
  )
}

function OpeningRow({ list, document }: RowProps) {
  const t = useTexts()
  const { documentTypeId } = useControllerState(list)
  const open = async () => {
    const isChanged = await navigation.open('detail_document', documentToOpen(document, documentTypeId))
    if (isChanged) await list.reloadRequested()
  }
  const card = (
    <button type="button" className={styles.row} onClick={open}>
      <DocumentListCard document={document} showsDeadline={documentTypeId === DocumentTab.followed} />
    </button>
  )
  if (documentTypeId !== DocumentTab.received) return card
  const skip = () => list.moveToFolder(document.documentInStaffId, DocumentTab.skipped)
  return (
    <SwipeRow icon={CircleMinus} label={t('skip')} onAction={skip}>
      {card}
    </SwipeRow>
  )
}

interface RowProps {
  list: DocumentListController
  document: DocumentListItem
  index: number
}
