import { Search } from 'lucide-react'
import { useEffect } from 'react'
import { DocumentStatusFilter } from '../../../services/documents/DocumentStatusFilter'
import { statusFilters } from '../../../services/documents/filterCatalogs'
import { DocumentListCard } from '../../../shared/documents/DocumentListCard'
import { FilterPanel } from '../../../shared/filters/FilterPanel'
import { useControllerState } from '../../../state/hooks'
import { TapField } from '../../../ui_kit/fields/TapField'
import { PagedListView } from '../../../ui_kit/lists/PagedListView'
import { SelectionBar } from '../../../ui_kit/lists/SelectionBar'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { ListWithDetail } from '../../../ui_kit/panes/ListWithDetail'
import rowStyles from '../../../ui_kit/rows/ListRow.module.css'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './DocumentsStep.module.css'
import { documentFilter } from './documentFilter'
import { tickedIdsOf } from './lines'
import type { StepProps } from './ReportComposePage'
import { ReportLines } from './ReportLines'
import { StepFooter } from './StepFooter'

/** The step in which people search for documents and tick them. On tablets it also shows the lines of the report. */
export function DocumentsStep({ compose, onContinue }: StepProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { lines } = useControllerState(compose)
  const { keyword, isPanelOpen } = useControllerState(compose.search)
  const { rows, total } = useControllerState(compose.documents)
  useEffect(() => void compose.documentsOpened(), [compose])

  const ids = tickedIdsOf(lines)
  const missing = lines.length === 0 && 'please_select_report_document'
  const footer = <StepFooter label="continues" missing={missing} onContinue={onContinue} />
  return (
    <ListWithDetail
      label={t('create_report_document')}
      detail={
        <div className={styles.detail}>
          <ReportLines compose={compose} />
          {footer}
        </div>
      }
      panel={
        isPanelOpen && (
          <FilterPanel
            search={compose.search}
            filter={() => documentFilter(statusFilters().state.value ?? new DocumentStatusFilter())}
            hint={t('hint_search_document')}
          />
        )
      }
    >
      <header className={styles.header}>
        <h1>{t('create_report_document')}</h1>
        <TapField
          label={t('title_search')}
          placeholder={t('hint_search_document')}
          value={keyword}
          icon={Search}
          onTap={() => compose.search.panelShown(true)}
        />
      </header>
      <SelectionBar
        count={ids.size}
        areAllTicked={rows.length > 0 && rows.every(({ document }) => ids.has(document.documentInStaffId))}
        isResting={rows.length === 0}
        onTickAll={() => compose.documentsTicked(rows)}
      />
      {rows.length > 0 && (
        <h2 className={styles.found}>
          {t('search_result')} <span>({total})</span>
        </h2>
      )}
      <div className={styles.rows}>
        <PagedListView list={compose.documents} search={compose.search}>
          {(row) => (
            <div className={rowStyles.row}>
              <DocumentListCard
                document={row.document}
                isTicked={ids.has(row.document.documentInStaffId)}
                onTick={() => compose.documentsTicked([row])}
              />
            </div>
          )}
        </PagedListView>
      </div>
      {!isTablet && footer}
    </ListWithDetail>
  )
}
