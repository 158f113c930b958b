import { useState } from 'react'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import styles from './GiveOpinionDialog.module.css'
import { OpinionFiles } from './OpinionFiles'

/** Answers somebody who wants to know what the person thinks of a text. */
export function GiveOpinionDialog({ args, close }: ScreenProps<'GiveOpinionDialog'>) {
  const t = useTexts()
  const { textId, textSignNextId, askOpinion } = args
  const [opinion, setOpinion] = useState('')

  const give = async () => {
    if (!opinion.trim()) return showErrorToast(t('comment_give_opinion_not_empty'))
    const isSent = await send(
      () => new TextActionRepository().giveOpinion({ textId, textSignNextId, opinion }),
      {
        success: t('give_opinion_success'),
        failure: serviceWordsOr('give_opinion_fail'),
      },
    )
    if (isSent) close(true)
  }

  return (
    <FormDialog title={t('give_opinion')} isChanged={opinion !== ''} onConfirm={give}>
      <LabeledField label={t('give_opinion')} isRequired>
        <AppTextField
          hint={t('hint_text_comment_transfer')}
          lines={6}
          maxLength={4000}
          value={opinion}
          onChange={setOpinion}
        />
      </LabeledField>
      <p className={styles.question}>
        <strong>{t('content_ask_opinion')}: </strong>
        {askOpinion}
      </p>
      <OpinionFiles textId={textId} />
    </FormDialog>
  )
}
