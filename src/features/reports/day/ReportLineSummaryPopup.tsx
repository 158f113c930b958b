import type { ReportNoteItem } from '../../../services/reports/ReportNotePage'
import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { FactList } from '../../../ui_kit/rows/FactList'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Shows what a report says about a document, to people who may not read the document itself. */
export function ReportLineSummaryPopup({ line }: { line: ReportNoteItem }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const name = (
    <>
      <strong>{line.documentCode}</strong> - {line.documentTitle}
    </>
  )
  return (
    <PopupDialog width={isTablet ? '70%' : undefined}>
      <DialogTitleBar title={t('abstract')} />
      <FormBody>
        <FactList
          facts={[
            { label: 'document_name', value: name },
            { label: 'document_content', value: line.commentContent },
          ]}
        />
      </FormBody>
    </PopupDialog>
  )
}
