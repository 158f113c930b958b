import { useState } from 'react'
import type { StaffContact } from '../../../services/people/StaffContact'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { useController, useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { AdvisorField } from './AdvisorField'
import styles from './AskOpinionDialog.module.css'
import { advisorId, saveAdvisors } from './savedAdvisors'

/** Asks colleagues what they think of a text. */
export function AskOpinionDialog({ args, close }: ScreenProps<'AskOpinionDialog'>) {
  const t = useTexts()
  const [question, setQuestion] = useState('')
  const [autoReview, setAutoReview] = useState(args.autoReview === 1)
  const [advisors, setAdvisors] = useState<readonly StaffContact[]>([])
  const attachments = useController(() => new CommentAttachmentController())
  const { files } = useControllerState(attachments)

  const ask = async () => {
    if (advisors.length === 0) return showErrorToast(t('participant_not_empty'))
    if (!question.trim()) return showErrorToast(t('comment_not_empty'))
    const { textId } = args
    const advisorIds = advisors.map(advisorId)
    const isSent = await send(
      () =>
        new TextActionRepository().askOpinion({
          textId,
          opinionContent: question,
          advisorIds,
          autoReview,
          files,
        }),
      { success: t('ask_opinion_success'), failure: serviceWordsOr('ask_opinion_fail') },
    )
    if (!isSent) return
    saveAdvisors(SessionStore.current.user.username, advisors)
    close({ autoReview: autoReview ? 1 : 0 })
  }

  return (
    <FormDialog
      title={t('ask_opinion')}
      isChanged={question !== '' || advisors.length + files.length > 0}
      onConfirm={ask}
    >
      <LabeledField label={t('content_ask_opinion')} isRequired>
        <AppTextField
          hint={t('hint_text_comment_transfer')}
          lines={5}
          maxLength={2000}
          value={question}
          onChange={setQuestion}
        />
      </LabeledField>
      <label className={styles.box}>
        <input
          type="checkbox"
          checked={autoReview}
          onChange={({ target }) => setAutoReview(target.checked)}
        />
        {t('auto_confirm')}
      </label>
      <AdvisorField advisors={advisors} onChange={setAdvisors} />
      <CommentAttachments controller={attachments} extensions={extensions} />
    </FormDialog>
  )
}

const extensions = 'doc docx xls xlsx ppt pptx pdf txt jpeg png jpg zip rar'.split(' ')
