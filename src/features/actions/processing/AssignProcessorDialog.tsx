import { useState } from 'react'
import type { Assistant } from '../../../services/sign/LeaderAssistants'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { useController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { send } from '../../../ui_kit/busy/send'
import { SearchableSelectField } from '../../../ui_kit/dropdowns/SearchableSelectField'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'

/** Hands a text that waits for a leader to another one of the leader's assistants. */
export function AssignProcessorDialog({ args, close }: ScreenProps<'AssignProcessorDialog'>) {
  const t = useTexts()
  const { textId, leaderId } = args
  const [assistantId, setAssistantId] = useState<number | null>(null)
  const [comment, setComment] = useState('')
  const assistants = useController(
    () =>
      new Loaded<readonly Assistant[]>((_, signal) =>
        new TextActionRepository().getAssistants(leaderId, signal),
      ),
    (assistants) => assistants.load(),
  )

  const assign = async () => {
    if (assistantId === null) return showErrorToast(t('not_empty_assistant'))
    const isSent = await send(
      () => new TextActionRepository().changeAssistant({ textId, assistantId, comment }),
      {
        success: t('assignee_user_process_success'),
        failure: t('assignee_user_process_fail'),
      },
    )
    if (isSent) close(true)
  }

  return (
    <FormDialog
      title={t('assignee_user_process')}
      isChanged={assistantId !== null || comment !== ''}
      onConfirm={assign}
    >
      <LoadedView loaded={assistants}>
        {(found) => (
          <LabeledField label={t('user_process')} isRequired>
            <SearchableSelectField
              hint={t('user_process')}
              options={found
                .filter(({ assistantID }) => assistantID !== SessionStore.current.user.employeeId)
                .map(({ assistantID, userDTO }) => ({ id: assistantID, label: userDTO.fullName }))}
              selectedId={assistantId}
              onChange={setAssistantId}
            />
          </LabeledField>
        )}
      </LoadedView>
      <LabeledField label={t('opinion_transfer')}>
        <AppTextField
          hint={t('hint_comment_sign')}
          lines={6}
          maxLength={4000}
          value={comment}
          onChange={setComment}
        />
      </LabeledField>
    </FormDialog>
  )
}
