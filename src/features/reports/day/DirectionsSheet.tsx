import { formatDateText } from '../../../models/dates'
import type { LeadingReportComment } from '../../../services/reports/LeadingReportComment'
import { ReportRepository } from '../../../services/reports/ReportRepository'
import { useController } from '../../../state/hooks'
import { PagedList } from '../../../state/PagedList'
import { PagedListView } from '../../../ui_kit/lists/PagedListView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { type Column, ColumnHeads, ColumnRow, numberColumn } from '../../../ui_kit/rows/ColumnRows'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import cardStyles from '../Card.module.css'
import styles from './DirectionsSheet.module.css'

/** The directions that the leader has written about a report. */
export function DirectionsSheet({ reportId }: { reportId: number }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const directions = useController(
    () =>
      new PagedList<LeadingReportComment>({
        load: (page, _, signal) => new ReportRepository().getReportComments(page, reportId, signal),
        idOf: ({ empReceiverReportId }) => empReceiverReportId || null,
        pageSize: 10,
      }),
    (directions) => directions.load(),
  )
  return (
    <SheetOrDialog title={t('show_leading')} height={isTablet ? '72%' : '70%'} tabletWidth="80%">
      <div className={styles.directions}>
        {isTablet && <ColumnHeads columns={columns} />}
        <div className={styles.rows}>
          <PagedListView list={directions}>
            {(direction, index) =>
              isTablet ? (
                <ColumnRow columns={columns} row={direction} index={index} />
              ) : (
                <DirectionCard direction={direction} number={index + 1} />
              )
            }
          </PagedListView>
        </div>
      </div>
    </SheetOrDialog>
  )
}

const Author = ({ direction: { userCreate } }: { direction: LeadingReportComment }) => (
  <>
    {userCreate?.fullName} <span className={styles.userName}>({userCreate?.username})</span>
  </>
)

const timeOf = ({ createDate }: LeadingReportComment) => formatDateText('HH:mm dd/MM/yyyy', createDate)

const columns: readonly Column<LeadingReportComment>[] = [
  numberColumn,
  { label: 'director', parts: 3, draw: (direction) => <Author direction={direction} /> },
  { label: 'content_leading', parts: 5, draw: ({ commentContent }) => commentContent },
  { label: 'time', parts: 2, draw: timeOf },
]

function DirectionCard({ direction, number }: { direction: LeadingReportComment; number: number }) {
  const t = useTexts()
  return (
    <article className={`${cardStyles.card} ${styles.direction}`}>
      <strong>{number}</strong>
      <div>
        {direction.commentContent}
        <small>
          {t('director')}: <Author direction={direction} />
        </small>
        <small>
          {t('time')}: {timeOf(direction)}
        </small>
      </div>
    </article>
  )
}
