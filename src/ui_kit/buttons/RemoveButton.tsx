import { type LucideIcon, Trash2 } from 'lucide-react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { useTexts } from '../texts/LanguageController'
import { IconButton } from './IconButton'

/**
 * Takes one thing out of several. The next one moves up under the finger: a second tap doesn't take that out, too.
 *
 *   <RemoveButton name={file.name} onRemove={() => files.removed(file)} />
 */
export function RemoveButton({ name, icon = Trash2, disabled, onRemove }: RemoveButtonProps) {
  const t = useTexts()
  const remove = () => {
    onRemove()
    ignoreSecondTap()
  }
  return <IconButton icon={icon} label={`${t('remove')} ${name}`} disabled={disabled} onClick={remove} />
}

interface RemoveButtonProps {
  /** What goes, for screen readers. */
  name: string
  icon?: LucideIcon
  disabled?: boolean
  onRemove(): void
}
