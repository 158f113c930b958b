import { useLayout } from '../look/useLayout'
import type { Action } from './Action'
import styles from './ActionBar.module.css'
import { ActionButton } from './ActionButton'
import { ActionMenu, type ActionMenuProps } from './ActionMenu'

/**
 * Shows the possible actions at the foot of a screen: the main ones on the right, and the others in a menu. If there is
 * room, a single other action has a button of its own. Phones show only the last two main actions, and have the rest in
 * the menu. If another subject can replace the present one, give the bar a `key` that changes with the subject.
 * Otherwise an open menu would act on the new subject:
 *
 *   <ActionBar key={tab} actions={tabActions} subject={open} />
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
  /** Keeps the menu even if it contains a single action. */
  keepsMenu?: boolean
}
