import { bringIntoSight } from '../forms/bringIntoSight'
import { bringToMiddle } from './bringToMiddle'
import styles from './ChoiceStrip.module.css'

/**
 * Shows choices side by side. With the look "tabs" or "chips" they scroll sideways, and the chosen one stays visible.
 * With "grid" they are in two columns. If a choice has a `total`, it is shown in brackets.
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
      // When people reach a button with the Tab key, some browsers only show a corner of it. So scroll to the whole
      // button.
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
  /** The name for screen readers. */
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
