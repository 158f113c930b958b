import { useState } from 'react'
import { formatDate, tryParseDateTime } from '../../../models/dates'
import { ReportCountsController } from '../../../shared/reports/ReportCountsController'
import { useController, useControllerState } from '../../../state/hooks'
import { FilterButton } from '../../../ui_kit/buttons/FilterButton'
import { PagedListView } from '../../../ui_kit/lists/PagedListView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { ColumnHeads } from '../ColumnRows'
import { ImportanceTabs } from '../ImportanceTabs'
import { DirectionButton } from './DirectionButton'
import { LeaderField } from './ReportFilterFields'
import { ReportFilterBar, ReportFilterPanel } from './ReportFilters'
import { lineColumns, ReportLineRow } from './ReportLineRow'
import styles from './ReportScreen.module.css'

/** The documents that were reported to a leader on one day. On the tablet whoever places it draws the way back. */
export function ReportScreen({ args: { report, ...args } }: ScreenProps<'/report-document'>) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  // It stays a page when the window grows.
  const [wasPage] = useState(!isTablet)
  const isPage = wasPage || !isTablet
  const counts = useController(
    () => new ReportCountsController({ report, ...args }),
    (counts) => counts.searchRequested(),
  )
  const { search, leaders } = useControllerState(counts)
  const { totals } = useControllerState(counts.lines)
  const [isFilterOpen, setFilterOpen] = useState(false)
  const hasPanel = isFilterOpen && !isTablet

  const day = formatDate('dd/MM/yyyy', tryParseDateTime(search.date) ?? new Date())
  const title = `${t('document_report_to')} ${day}`
  const isFiltered = Boolean(search.keyword || search.textGroup || search.organGroup)
  return (
    <main className={styles.page}>
      <div className={styles.report} inert={hasPanel}>
        {isPage && (
          <PageTitleBar title={title}>
            {!isTablet && (
              <FilterButton look="plain" isInForce={isFiltered} onClick={() => setFilterOpen(true)} />
            )}
          </PageTitleBar>
        )}
        {!isPage && <h2 className={styles.title}>{title}</h2>}
        {isTablet && <ReportFilterBar counts={counts} report={report} />}
        {!isTablet && leaders.length > 1 && (
          <div className={styles.leader}>
            <LeaderField counts={counts} />
          </div>
        )}
        <ImportanceTabs
          onlyImportant={search.onlyImportant}
          totalOf={(onlyImportant) => totals.get(counts.keyOf(onlyImportant))}
          onChange={(onlyImportant) => counts.searchRequested({ onlyImportant })}
        >
          {isTablet && <ColumnHeads columns={lineColumns} canOpen />}
          <div className={styles.lines}>
            <PagedListView list={counts.lines} keepsRows>
              {(line, index) => <ReportLineRow counts={counts} line={line} index={index} />}
            </PagedListView>
          </div>
        </ImportanceTabs>
        <DirectionButton counts={counts} />
      </div>
      {hasPanel && <ReportFilterPanel counts={counts} report={report} onLeave={() => setFilterOpen(false)} />}
    </main>
  )
}
