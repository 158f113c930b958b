import { addDays } from 'date-fns'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { isBlank } from '../../../shared/forms/faults'
import { useController, useControllerState } from '../../../state/hooks'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { MissionDetailController, MissionFacts } from './MissionDetailController'

/**
 * Asks a leader for a few words about a mission, and stays open with them until the bank has them. What the form asks for
 * follows the mission.
 */
export const askDecision = (mission: MissionDetailController, decide: DecisionDialogProps['decide']) =>
  navigation.show((close) => <DecisionDialog mission={mission} decide={decide} onDone={() => close()} />, {
    leaveBy: 'back',
  })

export interface Decision {
  readonly title: TextKey
  /** What the words are about, and what stands in the empty field. */
  readonly label: TextKey
  readonly hint: TextKey
  readonly text?: string
  /** Nothing has to be said to a "yes". */
  readonly isOptional?: boolean
  /** A day can be chosen too. */
  readonly hasDeadline?: boolean
  /** Gives true when the bank has it. */
  send(said: Said): Promise<boolean>
}

export interface Said {
  readonly text: string
  readonly newDeadline: Date | null
}

function DecisionDialog({ mission, decide, onDone }: DecisionDialogProps) {
  const t = useTexts()
  const { value: facts } = useControllerState(mission.facts)
  const { title, text = '', isOptional = false, send, ...asked } = decide(facts as MissionFacts)
  const form = useController(() => new FormController<Said>({ text, newDeadline: null }))
  const { values, isChanged } = useControllerState(form)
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
  decide(facts: MissionFacts): Decision
  onDone(): void
}

const rowsOf = (
  { label, hint, hasDeadline = false }: Pick<Decision, 'label' | 'hint' | 'hasDeadline'>,
  required: boolean,
): readonly FormRow<Said>[] => [
  { kind: 'text', key: 'text', label, hint, required, lines: 4, maxLength: 2000 },
  {
    kind: 'day',
    key: 'newDeadline',
    label: 'new_deadline_approved',
    hint: 'choose',
    earliestDate: addDays(new Date(), 1),
    when: () => hasDeadline,
  },
]
