import { sameWords } from '../../../models/sameWords'
import type { Assistant } from '../../../services/sign/LeaderAssistants'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import type { Faults } from '../../../shared/forms/faults'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { foundInText } from '../../../shared/signtext/foundInText'
import { isPending } from '../../../shared/signtext/isPending'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { send } from '../../../ui_kit/busy/send'
import { sortOptions } from '../../../ui_kit/dropdowns/SearchableSelectField'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Assigns a text that waits for a leader to another of this leader's assistants. */
export function AssignProcessorDialog({ args, close }: ScreenProps<'AssignProcessorDialog'>) {
  const t = useTexts()
  const { text, leaderId } = args
  const form = useController(() => new FormController(nothing, { faultsOf }))
  const { values, faults, isChanged } = useControllerState(form)
  useFormDraft(`assistant ${leaderId} ${text.textId}`, form)
  const assistants = useController(
    () =>
      new Loaded<readonly Assistant[]>((signal) =>
        new TextActionRepository().getAssistants(leaderId, signal),
      ),
    (assistants) => assistants.load(),
  )

  const assign = async () => {
    const { assistantId, comment } = values
    if (!form.checked() || assistantId === null) return
    const change = { textId: text.textId, assistantId, comment }
    const { isDone } = await send(change, () => new TextActionRepository().changeAssistant(change), {
      success: t('assignee_user_process_success'),
      failure: t('assignee_user_process_fail'),
      ...foundInText(text, async (text) =>
        (await text.signInfo()).approval.some(
          ({ empVhrId, assignerComment, state }) =>
            empVhrId === assistantId && sameWords(assignerComment ?? '', comment) && isPending(state),
        ),
      ),
    })
    if (isDone) close(true)
  }

  return (
    <FormDialog title={t('assignee_user_process')} isChanged={isChanged} onConfirm={assign}>
      <LoadedView loaded={assistants}>
        {(found) => (
          <FormFields rows={rowsOf(found)} values={values} faults={faults} onChange={form.changed} />
        )}
      </LoadedView>
    </FormDialog>
  )
}

interface Assignment {
  readonly assistantId: number | null
  readonly comment: string
}

const nothing: Assignment = { assistantId: null, comment: '' }

const rowsOf = (assistants: readonly Assistant[]): readonly FormRow<Assignment>[] => [
  {
    label: 'user_process',
    kind: 'search',
    key: 'assistantId',
    hint: 'user_process',
    options: sortOptions(
      assistants
        .filter(({ assistantID }) => assistantID !== SessionStore.current.user.employeeId)
        .map(({ assistantID, userDTO }) => ({ id: assistantID, label: userDTO.fullName })),
    ),
    required: true,
  },
  {
    label: 'opinion_transfer',
    kind: 'text',
    key: 'comment',
    hint: 'hint_comment_sign',
    lines: 6,
    maxLength: 4000,
  },
]

const faultsOf = ({ assistantId }: Assignment): Faults<Assignment> => ({
  assistantId: assistantId === null && 'not_empty_assistant',
})
