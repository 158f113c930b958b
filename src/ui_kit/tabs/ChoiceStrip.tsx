import { useEffect, useRef } from 'react'
import { bringIntoSight } from '../forms/bringIntoSight'
import { bringToMiddle } from './bringToMiddle'
import styles from './ChoiceStrip.module.css'

/**
 * Choices side by side: tabs and chips, which scroll sideways and keep the chosen one in view, or a grid of two
 * columns. A total stands in brackets once it is known.
 *
 *   <ChoiceStrip look="tabs" label={t('list_document')} choices={tabs} chosenId={tabId} onChoose={showTab} />
 */
export function ChoiceStrip<Id extends number | null>({ choices, chosenId, ...strip }: ChoiceStripProps<Id>) {
  const { look, label, isResting = false, onChoose } = strip
  const frame = useRef<HTMLDivElement>(null)
  const chosen = choices.find(({ id }) => id === chosenId)
  const chosenLabel = chosen && labelOf(chosen)
  useEffect(() => {
    if (chosenLabel) bringToMiddle(frame.current?.querySelector<HTMLElement>('[aria-pressed="true"]'))
  }, [chosenLabel])
  if (choices.length === 0) return null
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset brings a frame of its own.
    <div
      ref={frame}
      role="group"
      aria-label={label}
      className={styles[look]}
      // Where the Tab key leads, the browser is content with a corner of the button.
      onFocus={({ target }) => target.matches(':focus-visible') && bringIntoSight(target)}
    >
      {choices.map((choice) => (
        <button
          key={choice.id}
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
  /** Shows, but does nothing now. The focus stays where it is. */
  isResting?: boolean
  /** Also with the one that is chosen already. */
  onChoose(id: NoInfer<Id>): void
}

export interface Choice<Id = number> {
  readonly id: Id
  readonly label: string
  readonly total?: number | undefined
}

const labelOf = ({ label, total }: Choice<unknown>) => (total === undefined ? label : `${label} (${total})`)
