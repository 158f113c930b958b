import { bringIntoSight } from '../forms/bringIntoSight'
import { bringToMiddle } from './bringToMiddle'
import styles from './ChoiceStrip.module.css'

/**
 * Choices side by side. Tabs and chips scroll sideways, and keep the chosen one visible. A grid has two columns. A
 * total is added in brackets when it is known.
 *
 *   <ChoiceStrip look="tabs" label={t('list_document')} choices={tabs} chosenId={tabId} onChoose={showTab} />
 */
export function ChoiceStrip<Id extends number | null>({ choices, chosenId, ...strip }: ChoiceStripProps<Id>) {
  const { look, label, isResting = false, onChoose } = strip
  if (choices.length === 0) return null
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset brings a frame of its own.
    <div
      role="group"
      aria-label={label}
      className={styles[look]}
      // If people come here by the Tab key, some browsers show only a corner of the button.
      onFocus={({ target }) => target.matches(':focus-visible') && bringIntoSight(target)}
    >
      {choices.map((choice) => (
        <button
          key={choice.id}
          ref={choice.id === chosenId ? bringToMiddle : undefined}
          type="button"
          aria-pressed={choice.id === chosenId}
          aria-disabled={isResting}
          onClick={() => isResting || onChoose(choice.id)}
        >
          {labelOf(choice)}
        </button>
      ))}
    </div>
  )
}

interface ChoiceStripProps<Id> {
  look: 'tabs' | 'chips' | 'grid'
  /** For screen readers. */
  label: string
  choices: readonly Choice<Id>[]
  chosenId: NoInfer<Id> | null
  /** The choices are shown, but can't be used now. They keep the focus. */
  isResting?: boolean
  /** Also called for the choice that is already chosen. */
  onChoose(id: NoInfer<Id>): void
}

export interface Choice<Id = number> {
  readonly id: Id
  readonly label: string
  readonly total?: number | undefined
}

const labelOf = ({ label, total }: Choice<unknown>) => (total === undefined ? label : `${label} (${total})`)
