import type { LucideIcon } from 'lucide-react'
import type { TextKey } from '../texts/keys'

/**
 * Something that people can do with a document, a mission or a meeting. Each area lists its actions in a table:
 *
 *   export const documentActions: readonly Action<DocumentDetail>[] = [
 *     { key: 'transfer', label: 'transfer_document', icon: Send, look: 'filled', when: canTransfer, run: transfer },
 *     { key: 'skip', label: 'skip', icon: CircleMinus, when: ({ folder }) => folder === Folder.received, run: skip },
 *   ]
 */
export interface Action<Subject> {
  readonly key: string
  /** A function if the label depends on the subject, such as "mark" and "unmark". */
  readonly label: TextKey | ((subject: Subject) => TextKey)
  readonly icon: LucideIcon
  /**
   * The look of a main action, which has a button of its own if there is room. Actions without a look may share a menu.
   */
  readonly look?: 'filled' | 'outlined'
  when(subject: Subject): boolean
  /** Whether the action is shown, but can't be used now. */
  isResting?(subject: Subject): boolean
  run(subject: Subject): unknown
}

export const labelOf = <Subject>({ label }: Action<Subject>, subject: Subject) =>
  typeof label === 'function' ? label(subject) : label

export const canRun = <Subject>(action: Action<Subject>, subject: Subject) =>
  action.when(subject) && !action.isResting?.(subject)
