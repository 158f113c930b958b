import { formatDate } from '../../../models/dates'
import { useControllerState } from '../../../state/hooks'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import {
  type Column,
  ColumnHeads,
  ColumnRow,
  numberColumn,
  shortened,
  titleCell,
} from '../../../ui_kit/rows/ColumnRows'
import { LabelValueRow } from '../../../ui_kit/rows/LabelValueRow'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import cardStyles from '../Card.module.css'
import { ImportanceTabs } from '../ImportanceTabs'
import styles from './CheckStep.module.css'
import { showOpinion } from './DocumentOpinionPopup'
import { importantOnes, type ReportLine } from './lines'
import type { StepProps } from './ReportComposePage'
import { StepFooter } from './StepFooter'
import stepStyles from './steps.module.css'

/** The last step, in which people check the whole report before they send it. */
export function CheckStep({ compose, onSent }: StepProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { leaders, receivers, reportDate, lines, onlyImportant } = useControllerState(compose)
  const important = importantOnes(lines)
  const shown = onlyImportant ? important : lines
  const day = formatDate('dd/MM/yyyy', reportDate)
  const narrow = isTablet ? { labelFlex: 1 } : {}
  const submit = async () => (await compose.sendRequested()) && onSent()
  return (
    <main className={stepStyles.step}>
      <PageTitleBar
        title={isTablet ? `${t('document_report_to_date')} ${day}` : t('confirm_content_report')}
      />
      <div className={styles.recipients}>
        <LabelValueRow
          {...narrow}
          label={t('leader')}
          value={namesOf(leaders.map(({ positionName, fullName }) => [positionName, fullName]))}
        />
        <LabelValueRow
          {...narrow}
          label={t('receiver_person')}
          value={namesOf(receivers.map(({ position, fullName }) => [position, fullName]))}
        />
        {!isTablet && <LabelValueRow label={t('report_date')} value={day} />}
      </div>
      <ImportanceTabs
        onlyImportant={onlyImportant}
        totalOf={(onlyImportant) => (onlyImportant ? important : lines).length}
        onChange={(onlyImportant) => compose.importanceChosen(onlyImportant)}
      >
        <div className={styles.lines}>
          {isTablet && <ColumnHeads columns={columns} canOpen />}
          {shown.map((line, index) => {
            const open = () => void showOpinion(line, reportDate)
            return isTablet ? (
              <ColumnRow key={line.documentId} columns={columns} row={line} index={index} onOpen={open} />
            ) : (
              <LineCard key={line.documentId} line={line} onOpen={open} />
            )
          })}
          {shown.length === 0 && <EmptyDataView message={t('no_data')} />}
        </div>
      </ImportanceTabs>
      <StepFooter label="report_complete" onContinue={submit} />
    </main>
  )
}

const namesOf = (people: readonly (readonly string[])[]) =>
  people.map((texts) => texts.filter(Boolean).join(' ')).join(', ')

const columns: readonly Column<ReportLine>[] = [
  numberColumn,
  { label: 'number_of_text_symbols', parts: 2, isCentred: true, draw: ({ code }) => code },
  { label: 'document_name', parts: 3, draw: ({ title }) => titleCell(title) },
  { label: 'document_content', parts: 3, draw: ({ comment }) => shortened(comment ?? '') },
]

function LineCard({ line, onOpen }: { line: ReportLine; onOpen(): void }) {
  const t = useTexts()
  return (
    <button type="button" className={cardStyles.card} onClick={onOpen}>
      <span className={cardStyles.lines}>
        <strong>
          <span className={cardStyles.accent}>{line.documentId}</span> {line.code} {line.title}
        </strong>
      </span>
      <span className={cardStyles.lines}>
        <strong>{t('opinion_transfer')}:</strong> {line.comment}
      </span>
      <span className={cardStyles.link}>{t('view_detail')}</span>
    </button>
  )
}
