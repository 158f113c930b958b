import { TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import { PromulgationRepository } from '../../../services/documents/PromulgationRepository'
import { SignList } from '../../../services/sign/SignList'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { type Faults, isBlank } from '../../../shared/forms/faults'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { countedInText, isHandled } from '../../../shared/signtext/foundInText'
import { useController, useControllerState } from '../../../state/hooks'
import { send } from '../../../ui_kit/busy/send'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Sends a signed text back to its author. Asks for the reason first, and then whether the person is sure. */
export function RejectPromulgationDialog({ args, close }: ScreenProps<'RejectPromulgationDialog'>) {
  const t = useTexts()
  const form = useController(() => new FormController({ reason: '' }, { faultsOf }))
  const { values, faults, isChanged } = useControllerState(form)
  useFormDraft(`promulgation ${args.textId}`, form)
  const [isAsking, setAsking] = useState(false)

  useBackStep(isAsking, () => setAsking(false))

  const accept = async () => {
    if (!form.checked()) return
    if (!isAsking) return setAsking(true)
    const reject = () => new PromulgationRepository().rejectPromulgate(args.textId, values.reason)
    const { isDone } = await send([args.textId, values.reason], reject, {
      success: t('reject_promulgate_success'),
      failure: t('reject_promulgate_fail'),
      ...countedInText(args, isHandled('rejected', SignList.promulgation)),
    })
    if (isDone) close(true)
  }

  return (
    <FormDialog
      title={t('reject_promulgate')}
      isChanged={isChanged}
      cancelLabel={t(isAsking ? 'come_back' : 'cancel')}
      confirmLabel={t('accept')}
      onCancel={isAsking ? () => setAsking(false) : undefined}
      onConfirm={accept}
    >
      {isAsking ? (
        <PictureMessage icon={TriangleAlert}>{t('reject_promulgate_message')}</PictureMessage>
      ) : (
        <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
      )}
    </FormDialog>
  )
}

interface Refusal {
  readonly reason: string
}

const rows: readonly FormRow<Refusal>[] = [
  {
    label: 'reject_reason',
    kind: 'text',
    key: 'reason',
    hint: 'reject_reason',
    lines: 6,
    maxLength: 2000,
    required: true,
  },
]

const faultsOf = ({ reason }: Refusal): Faults<Refusal> => ({
  reason: isBlank(reason) && 'reject_reason_not_empty',
})
