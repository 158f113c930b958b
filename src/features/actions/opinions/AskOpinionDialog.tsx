import { sameWords } from '../../../models/sameWords'
import type { StaffContact } from '../../../services/people/StaffContact'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { sameFiles } from '../../../shared/attachments/sameFiles'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { type Faults, isBlank } from '../../../shared/forms/faults'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { changing, readText } from '../../../shared/signtext/foundInText'
import { useDraft } from '../../../state/drafts'
import { useController, useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { AdvisorField } from './AdvisorField'
import { advisorId, saveAdvisors } from './savedAdvisors'

export function AskOpinionDialog({ args, close }: ScreenProps<'AskOpinionDialog'>) {
  const t = useTexts()
  const form = useController(
    () => new FormController({ ...nothing, autoReview: args.autoReview === 1 }, { faultsOf }),
  )
  const { values, faults, isChanged } = useControllerState(form)
  const attachments = useController(() => new CommentAttachmentController())
  const { files } = useControllerState(attachments)
  useFormDraft(`question ${args.text.textId}`, form)
  useDraft(`files of question ${args.text.textId}`, files.length > 0 && files, attachments.filesGiven)

  const ask = async () => {
    if (!form.checked()) return
    const { question, autoReview, advisors } = values
    const { textId } = args.text
    const advisorIds = advisors.map(advisorId)
    const asked = { textId, opinionContent: question, advisorIds, autoReview, files }
    const { isDone } = await send(asked, () => new TextActionRepository().askOpinion(asked), {
      success: t('ask_opinion_success'),
      failure: serviceWordsOr('ask_opinion_fail'),
      ...changing(args.text, advisors),
      async count(signal) {
        const { opinionSign } = await readText(textId, signal).signInfo()
        const same = opinionSign.filter(
          (step) => sameWords(step.assignerComment, question) && sameFiles(step.opinionFiles, files),
        )
        return Math.min(...advisorIds.map((id) => same.filter(({ empVhrId }) => empVhrId === id).length))
      },
    })
    if (!isDone) return
    saveAdvisors(SessionStore.current.user.username, advisors)
    close({ autoReview: autoReview ? 1 : 0 })
  }

  return (
    <FormDialog title={t('ask_opinion')} isChanged={isChanged || files.length > 0} onConfirm={ask}>
      <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
      <CommentAttachments controller={attachments} extensions={extensions} />
    </FormDialog>
  )
}

interface Question {
  readonly question: string
  readonly autoReview: boolean
  readonly advisors: readonly StaffContact[]
}

const nothing: Question = { question: '', autoReview: false, advisors: [] }

const rows: readonly FormRow<Question>[] = [
  {
    label: 'content_ask_opinion',
    kind: 'text',
    key: 'question',
    hint: 'hint_text_comment_transfer',
    lines: 5,
    maxLength: 2000,
    required: true,
  },
  { label: 'auto_confirm', kind: 'box', key: 'autoReview' },
  {
    label: 'person_participant',
    kind: 'own',
    key: 'advisors',
    required: true,
    draw: ({ values, hasError, onChange }) => (
      <AdvisorField
        advisors={values.advisors}
        hasError={hasError}
        onChange={(advisors) => onChange({ advisors })}
      />
    ),
  },
]

const faultsOf = ({ advisors, question }: Question): Faults<Question> => ({
  advisors: advisors.length === 0 && 'participant_not_empty',
  question: isBlank(question) && 'comment_not_empty',
})

const extensions = 'doc docx xls xlsx ppt pptx pdf txt jpeg png jpg zip rar'.split(' ')
