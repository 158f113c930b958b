import { sameWords } from '../../../models/sameWords'
import { opinionGiven } from '../../../services/sign/SignInfoModel'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { type Faults, isBlank } from '../../../shared/forms/faults'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { foundInText } from '../../../shared/signtext/foundInText'
import { useController, useControllerState } from '../../../state/hooks'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './GiveOpinionDialog.module.css'
import { OpinionFiles } from './OpinionFiles'

/** Answers a colleague who has asked for the person's opinion on a text. */
export function GiveOpinionDialog({ args, close }: ScreenProps<'GiveOpinionDialog'>) {
  const t = useTexts()
  const { text, textSignNextId, askOpinion } = args
  const { textId } = text
  const form = useController(() => new FormController({ opinion: '' }, { faultsOf }))
  const { values, faults, isChanged } = useControllerState(form)
  useFormDraft(`opinion ${textSignNextId}`, form)

  const give = async () => {
    if (!form.checked()) return
    const answer = { textId, textSignNextId, opinion: values.opinion }
    const { isDone } = await send(answer, () => new TextActionRepository().giveOpinion(answer), {
      success: t('give_opinion_success'),
      failure: serviceWordsOr('give_opinion_fail'),
      ...foundInText(text, async (text) =>
        (await text.signInfo()).opinionSign.some(
          ({ textProcessId, state, assignerComment }) =>
            textProcessId === textSignNextId &&
            state === opinionGiven &&
            sameWords(assignerComment, values.opinion),
        ),
      ),
    })
    if (isDone) close(true)
  }

  return (
    <FormDialog title={t('give_opinion')} isChanged={isChanged} onConfirm={give}>
      <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
      <p className={styles.question}>
        <strong>{t('content_ask_opinion')}: </strong>
        {askOpinion}
      </p>
      <OpinionFiles textId={textId} />
    </FormDialog>
  )
}

interface Answer {
  readonly opinion: string
}

const rows: readonly FormRow<Answer>[] = [
  {
    label: 'give_opinion',
    kind: 'text',
    key: 'opinion',
    hint: 'hint_text_comment_transfer',
    lines: 6,
    maxLength: 4000,
    required: true,
  },
]

const faultsOf = ({ opinion }: Answer): Faults<Answer> => ({
  opinion: isBlank(opinion) && 'comment_give_opinion_not_empty',
})
