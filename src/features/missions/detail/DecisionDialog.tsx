import { addDays } from 'date-fns'
import { bankNow, formatDate } from '../../../models/dates'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { isBlank } from '../../../shared/forms/faults'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { useController, useControllerState } from '../../../state/hooks'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { MissionDetailController } from './MissionDetailController'

/**
 * Asks a leader for a comment on a mission. The dialog stays open until the bank has accepted the comment. `decide`
 * describes the form, which may change when the mission is reloaded.
 */
export const askDecision = (mission: MissionDetailController, decide: DecisionDialogProps['decide']) =>
  navigation.show((close) => <DecisionDialog mission={mission} decide={decide} onDone={() => close()} />, {
    leaveBy: 'back',
  })

export interface Decision {
  readonly title: TextKey
  /** The id of the report that is judged, or of the instruction that is changed. */
  readonly aboutId?: number | null | undefined
  readonly label: TextKey
  readonly hint: TextKey
  readonly text?: string
  /** Whether the comment may be empty. This is allowed for approvals. */
  readonly isOptional?: boolean
  /** The new deadline that the performers ask for, if any. The leader can choose another day. */
  readonly wantedDeadline?: Date | null | undefined
  /** Returns true if the bank has accepted the decision. */
  send(said: Said): Promise<boolean>
}

export interface Said {
  readonly text: string
  readonly newDeadline: Date | null
}

function DecisionDialog({ mission, decide, onDone }: DecisionDialogProps) {
  const t = useTexts()
  useControllerState(mission.facts)
  const { title, aboutId, text = '', isOptional = false, send, ...asked } = decide()
  const form = useController(() => new FormController<Said>({ text, newDeadline: null }))
  const { values, isChanged } = useControllerState(form)
  useFormDraft(`${title} ${mission.id} ${aboutId ?? ''}`, form)
  return (
    <FormDialog
      title={t(title)}
      isChanged={isChanged}
      cancelLabel={t('cancels')}
      canConfirm={isOptional || !isBlank(values.text)}
      onConfirm={async () => (await send(values)) && onDone()}
    >
      <FormFields rows={rowsOf(asked, !isOptional)} values={values} onChange={form.changed} />
    </FormDialog>
  )
}

interface DecisionDialogProps {
  mission: MissionDetailController
  /** Called again whenever the mission was reloaded. */
  decide(): Decision
  onDone(): void
}

const rowsOf = (
  { label, hint, wantedDeadline }: Pick<Decision, 'label' | 'hint' | 'wantedDeadline'>,
  required: boolean,
): readonly FormRow<Said>[] => [
  {
    kind: 'own',
    label: 'new_date_complete',
    draw: () => (wantedDeadline ? formatDate('dd/MM/yyyy', wantedDeadline) : 'N/A'),
    when: () => wantedDeadline !== undefined,
  },
  { kind: 'text', key: 'text', label, hint, required, lines: 4, maxLength: 2000 },
  {
    kind: 'day',
    key: 'newDeadline',
    label: 'new_deadline_approved',
    hint: 'choose',
    earliestDate: addDays(bankNow(), 1),
    when: () => wantedDeadline !== undefined,
  },
]
