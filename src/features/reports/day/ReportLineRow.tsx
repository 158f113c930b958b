import type { ReportNoteItem } from '../../../services/reports/ReportNotePage'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { type Column, ColumnRow, numberColumn, shortened, titleCell } from '../../../ui_kit/rows/ColumnRows'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import cardStyles from '../Card.module.css'
import { openReportLine } from './openReportLine'
import type { ReportCountsController } from './ReportCountsController'

export const lineColumns: readonly Column<ReportNoteItem>[] = [
  numberColumn,
  { label: 'number_of_text_symbols', parts: 2, isCentred: true, draw: ({ documentCode }) => documentCode },
  { label: 'document_name', parts: 3, draw: ({ documentTitle }) => titleCell(documentTitle) },
  { label: 'document_content', parts: 3, draw: ({ commentContent }) => shortened(commentContent) },
]

/** A document in a report: on the tablet a row of a table, on the phone a card. */
export function ReportLineRow({ counts, line, index }: ReportLineRowProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const open = () => openReportLine(line, counts)
  if (isTablet) return <ColumnRow columns={lineColumns} row={line} index={index} onOpen={open} />
  return (
    <button type="button" className={cardStyles.card} onClick={open}>
      <span className={cardStyles.lines}>
        <strong>
          <span className={cardStyles.accent}>{line.documentCode}</span> - {line.documentTitle}
        </strong>
      </span>
      <span className={cardStyles.lines}>
        <strong>{t('document_content')}:</strong> {line.commentContent}
      </span>
    </button>
  )
}

interface ReportLineRowProps {
  counts: ReportCountsController
  line: ReportNoteItem
  index: number
}
