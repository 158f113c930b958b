import { CircleMinus, FilePen } from 'lucide-react'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentTab } from '../../services/documents/DocumentTab'
import { DocumentListCard } from '../../shared/documents/DocumentListCard'
import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { FloatingButton } from '../../ui_kit/buttons/FloatingButton'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import rowStyles from '../../ui_kit/rows/ListRow.module.css'
import { SwipeRow } from '../../ui_kit/rows/SwipeRow'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentList.module.css'
import { documentToOpen } from './rules'

/** The documents of a tab. A tap opens a document: over the list on phones, beside it on tablets. */
export function DocumentList({ list }: { list: DocumentListController }) {
  const isTablet = useLayout() === 'tablet'
  const t = useTexts()
  const { documentTypeId } = useControllerState(list)
  const { rows } = useControllerState(list.documents)
  const canReport =
    documentTypeId === DocumentTab.received &&
    rows.length > 0 &&
    SessionStore.current.orgRoles.lstLeader.length > 0
  const Row = isTablet ? SelectableRow : OpeningRow
  return (
    <div className={styles.rows}>
      <PagedListView list={list.documents} search={list.search}>
        {(document) => <Row list={list} document={document} />}
      </PagedListView>
      {canReport && (
        <FloatingButton
          label={t('create_report_document')}
          onClick={() => void navigation.open('create_report_document')}
        >
          <FilePen size={24} aria-hidden />
        </FloatingButton>
      )}
    </div>
  )
}

function SelectableRow({ list, document }: RowProps) {
  const { documentTypeId } = useControllerState(list)
  const { selected } = useControllerState(list.documents)
  return (
    <button
      type="button"
      className={rowStyles.row}
      aria-current={document === selected || undefined}
      onClick={() => list.documents.select(document)}
    >
      <DocumentListCard document={document} showsDeadline={documentTypeId === DocumentTab.followed} />
    </button>
  )
}

function OpeningRow({ list, document }: RowProps) {
  const t = useTexts()
  const { documentTypeId } = useControllerState(list)
  const open = async () => {
    const isDeleted = await navigation.open('detail_document', documentToOpen(document, documentTypeId))
    if (isDeleted) await list.documentDeleted(document.documentInStaffId)
  }
  const card = (
    <button type="button" className={rowStyles.row} onClick={open}>
      <DocumentListCard document={document} showsDeadline={documentTypeId === DocumentTab.followed} />
    </button>
  )
  if (documentTypeId !== DocumentTab.received) return card
  const skip = () => void list.moveToFolder(document, DocumentTab.skipped)
  return <SwipeRow actions={[{ icon: CircleMinus, label: t('skip'), run: skip }]}>{card}</SwipeRow>
}

interface RowProps {
  list: DocumentListController
  document: DocumentListItem
}
