import { X } from 'lucide-react'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'

/**
 * Empties the field beside it, which keeps the focus. The Tab key skips this button, because keys can delete the text
 * anyway.
 */
export function ClearButton({ onClear }: { onClear(): void }) {
  const t = useTexts()
  return (
    <IconButton
      icon={X}
      label={t('clear_text')}
      tabIndex={-1}
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => onClear()}
    />
  )
}
