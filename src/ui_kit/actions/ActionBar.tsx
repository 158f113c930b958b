import { useLayout } from '../look/useLayout'
import type { Action } from './Action'
import styles from './ActionBar.module.css'
import { ActionButton } from './ActionButton'
import { ActionMenu, type ActionMenuProps } from './ActionMenu'

/**
 * The possible actions at the foot of a screen: the main ones at its right, one further action beside them,
 * several in a menu. A phone has room for two main ones, the last ones, and its menu takes the others. Another document gets
 * another bar, so that no tap reaches the wrong one:
 *
 *   <ActionBar key={document.documentId} actions={documentActions} subject={document} />
 */
export function ActionBar<Subject>({ actions, subject, keepsMenu = false, onMenu }: ActionBarProps<Subject>) {
  const most = useLayout() === 'phone' ? 2 : actions.length
  const possible = actions.filter((action) => action.when(subject))
  const main = possible.filter((action) => action.look).slice(-most)
  if (possible.length === 0) return null
  return (
    <div className={styles.bar}>
      <ActionMenu
        actions={actions.filter((action) => !main.includes(action))}
        subject={subject}
        isCompact={main.length > 1}
        showsSingle={main.length < 2 && !keepsMenu}
        onMenu={onMenu}
      />
      {main.map((action) => (
        <ActionButton key={action.key} action={action} subject={subject} />
      ))}
    </div>
  )
}

interface ActionBarProps<Subject> extends Pick<ActionMenuProps<Subject>, 'onMenu'> {
  actions: readonly Action<Subject>[]
  subject: Subject
  /** A single further action stays in the menu too. */
  keepsMenu?: boolean
}
