import { addDays } from 'date-fns'
import { bankNow, formatDate } from '../../../models/dates'
import { sameWords } from '../../../models/sameWords'
import { TextActionRepository } from '../../../services/sign/TextActionRepository'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import type { Faults } from '../../../shared/forms/faults'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { foundInText } from '../../../shared/signtext/foundInText'
import { useController, useControllerState } from '../../../state/hooks'
import { SessionStore } from '../../../state/Session'
import { send } from '../../../ui_kit/busy/send'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { FactList } from '../../../ui_kit/rows/FactList'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Asks the unit that submitted a text for further papers. The text goes back to this unit. */
export function AdditionalRequestDialog({ args, close }: ScreenProps<'AdditionalRequestDialog'>) {
  const t = useTexts()
  const { text, officeSenderNameVof2 } = args
  const form = useController(() => new FormController(nothing, { faultsOf }))
  const { values, faults, isChanged } = useControllerState(form)
  useFormDraft(`additional request ${text.textId}`, form)

  const request = async () => {
    const { reason, day } = values
    if (!form.checked() || !day) return
    const completedDate = formatDate('yyyy-MM-dd', day)
    const request = { textId: text.textId, reason, completedDate }
    const { isDone } = await send(request, () => new TextActionRepository().requestAdditional(request), {
      success: t('additional_sign_success'),
      failure: (refusal) => refusal?.message || t('additional_sign_fail'),
      ...foundInText(text, async (text) =>
        (await text.requests()).some(
          (each) =>
            each.status === 1 &&
            each.employeeId === SessionStore.current.user.employeeId &&
            sameWords(each.reason, reason) &&
            each.completedDate?.startsWith(completedDate),
        ),
      ),
    })
    if (isDone) close(true)
  }

  return (
    <FormDialog
      title={t('additional_request')}
      isChanged={isChanged}
      confirmLabel={t('additional_request')}
      onConfirm={request}
    >
      <FactList
        facts={[
          { label: 'summary_content', value: text.title },
          { label: 'unit_submit_sign', value: officeSenderNameVof2 },
        ]}
      />
      <FormFields rows={rowsFrom(bankNow())} values={values} faults={faults} onChange={form.changed} />
    </FormDialog>
  )
}

interface Request {
  readonly day: Date | null
  readonly reason: string
}

const nothing: Request = { day: null, reason: '' }

const rowsFrom = (today: Date): readonly FormRow<Request>[] => [
  {
    label: 'date_completed',
    kind: 'day',
    key: 'day',
    earliestDate: today,
    latestDate: addDays(today, 3650),
    required: true,
  },
  {
    label: 'content_add_request',
    kind: 'text',
    key: 'reason',
    hint: 'input_content_request',
    lines: 6,
    maxLength: 4000,
    required: true,
  },
]

const faultsOf = ({ day, reason }: Request): Faults<Request> => ({
  day: !day && 'date_completed_not_empty',
  reason: !reason && 'content_not_empty',
})
