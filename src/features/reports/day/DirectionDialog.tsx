import { useState } from 'react'
import { everyRow } from '../../../models/paging'
import { sameWords } from '../../../models/sameWords'
import { ReportRepository } from '../../../services/reports/ReportRepository'
import { useDraft } from '../../../state/drafts'
import { send } from '../../../ui_kit/busy/send'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'

const longest = 1000

/** The form in which a leader writes a direction. The text is sent exactly as it was typed. */
export function DirectionDialog({ reportId, reportTitle, onSent }: DirectionDialogProps) {
  const t = useTexts()
  const [text, setText] = useState('')
  useDraft(`direction ${reportId}`, text, setText)
  const submit = async () => {
    if (!text) return showStatusToast('error', t('content_is_not_empty'))
    if (text.length > longest) return showStatusToast('error', t('comment_leading_too_large'))
    const reports = new ReportRepository()
    const { isDone } = await send([reportId, text], () => reports.commentReport(reportId, text), {
      success: t('leading_success'),
      failure: t('leading_error'),
      async count(signal) {
        const rows = await everyRow((page) => reports.getReportComments(page, reportId, signal))
        return rows.filter(({ commentContent }) => sameWords(commentContent, text)).length
      },
      about: `${reportTitle}\n${text}`,
    })
    if (isDone) onSent()
  }
  return (
    <FormDialog title={t('leading')} isChanged={text !== ''} confirmLabel={t('save')} onConfirm={submit}>
      <LabeledField label={t('content')} trailing={`${text.length}/${longest}`}>
        <AppTextField
          hint={t('hint_text_comment_transfer')}
          lines={8}
          hasError={text.length > longest}
          value={text}
          onChange={setText}
        />
      </LabeledField>
    </FormDialog>
  )
}

interface DirectionDialogProps {
  reportId: number
  reportTitle: string
  onSent(): void
}
