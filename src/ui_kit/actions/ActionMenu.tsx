import { Ellipsis } from 'lucide-react'
import { IconButton } from '../buttons/IconButton'
import { PrimaryButton } from '../buttons/PrimaryButton'
import { navigation } from '../navigator/NavigationService'
import { OptionRow } from '../sheets/OptionRow'
import { SheetOrDialog } from '../sheets/SheetOrDialog'
import { useTexts } from '../texts/LanguageController'
import type { Action } from './Action'

/** A button that opens the possible actions. */
export function ActionMenu<Subject>({ actions, subject, isCompact }: ActionMenuProps<Subject>) {
  const t = useTexts()
  const possible = actions.filter((action) => action.when(subject))
  const open = async () => {
    const chosen = await navigation.show<Action<Subject>>((close) => (
      <SheetOrDialog title={t('more_action')} height="fit-content">
        {possible.map((action) => (
          <OptionRow
            key={action.key}
            icon={action.icon}
            label={t(action.label)}
            onSelect={() => close(action)}
          />
        ))}
      </SheetOrDialog>
    ))
    chosen?.run(subject)
  }

  if (possible.length === 0) return null
  if (isCompact) return <IconButton icon={Ellipsis} label={t('more_action')} onClick={open} />
  return (
    <PrimaryButton look="tinted" onClick={open}>
      <Ellipsis size={20} aria-hidden />
      {t('more_action')}
    </PrimaryButton>
  )
}

interface ActionMenuProps<Subject> {
  actions: readonly Action<Subject>[]
  subject: Subject
  /** Shows three dots only. */
  isCompact?: boolean
}
