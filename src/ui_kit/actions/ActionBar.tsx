import { PrimaryButton } from '../buttons/PrimaryButton'
import { useTexts } from '../texts/LanguageController'
import type { Action } from './Action'
import styles from './ActionBar.module.css'
import { ActionMenu } from './ActionMenu'

/**
 * The possible actions at the foot of a screen: the main ones at its right, one further action beside them,
 * several in a menu.
 */
export function ActionBar<Subject>({ actions, subject }: ActionBarProps<Subject>) {
  const t = useTexts()
  const possible = actions.filter((action) => action.when(subject))
  const main = possible.filter((action) => action.look)
  const further = possible.filter((action) => !action.look)
  if (possible.length === 0) return null

  const hasMenu = further.length > 1 || main.length > 1
  return (
    <div className={styles.bar}>
      {hasMenu && <ActionMenu actions={further} subject={subject} isCompact={main.length > 1} />}
      {(hasMenu ? main : [...further, ...main]).map(({ key, label, icon: Icon, look, run }) => (
        <PrimaryButton key={key} look={look ?? 'tinted'} onClick={() => run(subject)}>
          <Icon size={20} aria-hidden />
          {t(label)}
        </PrimaryButton>
      ))}
    </div>
  )
}

interface ActionBarProps<Subject> {
  actions: readonly Action<Subject>[]
  subject: Subject
}
