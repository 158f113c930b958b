import { bankNow, formatDate } from '../../../models/dates'
import { useController, useControllerState } from '../../../state/hooks'
import { FilterButton } from '../../../ui_kit/buttons/FilterButton'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { PagedListView } from '../../../ui_kit/lists/PagedListView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { ColumnHeads } from '../../../ui_kit/rows/ColumnRows'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { ImportanceTabs } from '../ImportanceTabs'
import { DirectionButton } from './DirectionButton'
import { ReportCountsController } from './ReportCountsController'
import { LeaderField, openReportFilter, ReportFilterBar } from './ReportFilters'
import { lineColumns, ReportLineRow } from './ReportLineRow'
import styles from './ReportScreen.module.css'

/** The documents that were reported to a leader on one day. */
export function ReportScreen({ args: { report, ...args } }: ScreenProps<'/report-document'>) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const counts = useController(
    () => new ReportCountsController({ report, ...args }),
    (counts) => counts.search.requested(),
  )
  const { leaders } = useControllerState(counts)
  const { keyword, filter } = useControllerState(counts.search)
  const { totals } = useControllerState(counts.lines)

  const title = `${t('document_report_to')} ${formatDate('dd/MM/yyyy', filter.date ?? bankNow())}`
  const filterButton = (
    <FilterButton
      look="plain"
      isInForce={keyword !== '' || filter.textGroupId !== null || filter.organGroupId !== null}
      onClick={() => void openReportFilter(counts, report)}
    />
  )
  return (
    <DetailPage title={title} button={!isTablet && filterButton}>
      <div className={styles.report}>
        {isTablet && <ReportFilterBar counts={counts} report={report} />}
        {!isTablet && leaders.length > 1 && (
          <div className={styles.leader}>
            <LeaderField counts={counts} />
          </div>
        )}
        <ImportanceTabs
          onlyImportant={filter.onlyImportant}
          totalOf={(onlyImportant) => totals.get(counts.keyOf(onlyImportant))}
          onChange={(onlyImportant) => counts.search.requested({ filter: { onlyImportant } })}
        >
          {isTablet && <ColumnHeads columns={lineColumns} canOpen />}
          <div className={styles.lines}>
            <PagedListView list={counts.lines} search={counts.search}>
              {(line, index) => <ReportLineRow counts={counts} line={line} index={index} />}
            </PagedListView>
          </div>
        </ImportanceTabs>
        <DirectionButton counts={counts} reportTitle={title} />
      </div>
    </DetailPage>
  )
}
