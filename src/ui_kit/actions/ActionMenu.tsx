import { Ellipsis } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { IconButton } from '../buttons/IconButton'
import { PrimaryButton } from '../buttons/PrimaryButton'
import { navigation } from '../navigator/NavigationService'
import { OptionRow } from '../sheets/OptionRow'
import { SheetOrDialog } from '../sheets/SheetOrDialog'
import { useTexts } from '../texts/LanguageController'
import { type Action, canRun, labelOf } from './Action'
import { ActionButton } from './ActionButton'

export function ActionMenu<Subject>(menu: ActionMenuProps<Subject>) {
  const { actions, subject, isCompact, showsSingle, onMenu } = menu
  const t = useTexts()
  const possibleFor = (subject: Subject) => actions.filter((action) => action.when(subject))
  const possible = possibleFor(subject)

  // The current subject, which may change while the menu is open. Null after the button has disappeared.
  const present = useRef<{ subject: Subject } | null>(null)
  useEffect(() => {
    present.current = { subject }
    return () => {
      present.current = null
    }
  }, [subject])

  // Closes the open menu when the button disappears, for example because people may no longer read the document.
  const closeMenu = useRef(() => {})
  useEffect(() => () => closeMenu.current(), [])

  const open = async () => {
    await onMenu?.()
    if (!present.current) return
    const { subject: shown } = present.current
    const chosen = await navigation.show<Action<Subject>>((close) => {
      closeMenu.current = close
      return (
        <SheetOrDialog title={t('more_action')} height="fit-content">
          {possibleFor(shown).map((action) => (
            <OptionRow
              key={action.key}
              icon={action.icon}
              label={t(labelOf(action, shown))}
              disabled={action.isResting?.(shown)}
              onSelect={() => close(action)}
            />
          ))}
        </SheetOrDialog>
      )
    })
    const now = present.current
    if (chosen && now && canRun(chosen, now.subject)) chosen.run(now.subject)
  }

  const [first] = possible
  if (!first) return null
  if (showsSingle && possible.length === 1) return <ActionButton action={first} subject={subject} />
  if (isCompact) return <IconButton icon={Ellipsis} label={t('more_action')} onClick={open} />
  return (
    <PrimaryButton look="tinted" onClick={open}>
      <Ellipsis size={20} aria-hidden />
      {t('more_action')}
    </PrimaryButton>
  )
}

export interface ActionMenuProps<Subject> {
  actions: readonly Action<Subject>[]
  subject: Subject
  /** Shows the menu button without its label, as three dots. */
  isCompact?: boolean
  /** Shows a single action as a button of its own instead of a menu. */
  showsSingle?: boolean
  /** Called before the menu opens, to reload what the actions depend on. */
  onMenu?(): Promise<unknown>
}
