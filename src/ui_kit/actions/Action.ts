import type { LucideIcon } from 'lucide-react'
import type { TextKey } from '../texts/keys'

/**
 * Something that a person may do with a document, a mission, a meeting. An area lists what it offers in a table:
 *
 *   export const documentActions: readonly Action<DocumentDetail>[] = [
 *     { key: 'transfer', label: 'transfer_document', icon: Send, look: 'filled', when: canTransfer, run: openTransfer },
 *     { key: 'skip', label: 'skip', icon: CircleMinus, when: (document) => document.folder === Folder.received, run: skip },
 *   ]
 */
export interface Action<Subject> {
  readonly key: string
  /** Some depend on the subject: what is marked can be unmarked. */
  readonly label: TextKey | ((subject: Subject) => TextKey)
  readonly icon: LucideIcon
  /** The look of a main action, which has a button of its own while there is room. The others may share a menu. */
  readonly look?: 'filled' | 'outlined'
  when(subject: Subject): boolean
  /** Whether it shows, but does nothing now. */
  isResting?(subject: Subject): boolean
  run(subject: Subject): unknown
}

export const labelOf = <Subject>({ label }: Action<Subject>, subject: Subject) =>
  typeof label === 'function' ? label(subject) : label

export const canRun = <Subject>(action: Action<Subject>, subject: Subject) =>
  action.when(subject) && !action.isResting?.(subject)
