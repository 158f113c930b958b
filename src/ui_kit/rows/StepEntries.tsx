import type { ReactNode } from 'react'
import styles from './StepEntries.module.css'

/**
 * Steps in their order, each with a number. Steps that people work on at the same time share a number:
 *
 *   <StepEntries groups={groupStepsByParallelLevel(steps)}>
 *     {(step) => <ProcessingStepCard step={step} onOpenFile={open} />}
 *   </StepEntries>
 */
export function StepEntries<Step>({ groups, numberOf = fromOne, children }: StepEntriesProps<Step>) {
  return (
    <ul className={styles.entries}>
      {groups.map((steps, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: one person may have several steps, and none ever moves
        <li key={index}>
          <b>{numberOf(index)}</b>
          <div className={styles.steps}>
            {steps.map((step, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: see above
              <div key={index}>{children(step)}</div>
            ))}
          </div>
        </li>
      ))}
    </ul>
  )
}

const fromOne = (index: number) => index + 1

interface StepEntriesProps<Step> {
  groups: readonly (readonly Step[])[]
  /**
   * Returns the number of a group. By default, the first one has the number 1. If this returns null, no number is
   * shown.
   */
  numberOf?(index: number): number | null
  children(step: Step): ReactNode
}
