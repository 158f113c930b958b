import type { ReportNoteItem } from '../../../services/reports/ReportNotePage'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from '../DocumentFacts.module.css'

/** What a report says of a document, for those who don't get to read it. */
export function ReportLineSummaryPopup({ line }: { line: ReportNoteItem }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  return (
    <PopupDialog width={isTablet ? '70%' : undefined}>
      <DialogTitleBar title={t('abstract')} />
      <dl className={`${styles.facts} ${styles.alone}`}>
        <dt>{t('document_name')}</dt>
        <dd>
          <strong>{line.documentCode}</strong> - {line.documentTitle}
        </dd>
        <dt>{t('document_content')}</dt>
        <dd>{line.commentContent}</dd>
      </dl>
    </PopupDialog>
  )
}
