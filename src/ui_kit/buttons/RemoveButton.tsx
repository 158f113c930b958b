import { type LucideIcon, Trash2 } from 'lucide-react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { useTexts } from '../texts/LanguageController'
import { IconButton } from './IconButton'

/**
 * Removes one of several things. The next one then moves under the finger, so a second tap is ignored.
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
  /** Tells screen readers what the button removes. */
  name: string
  icon?: LucideIcon
  disabled?: boolean
  onRemove(): void
}
