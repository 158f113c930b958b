import { type LucideIcon, Mail, MessageSquareText, Phone, UserPlus } from 'lucide-react'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'

/** A button that opens the device's own application for calls, messages, mail or contacts. */
export function ContactButton({ way, person, onTap }: ContactButtonProps) {
  const t = useTexts()
  const { label, icon } = ways[way]
  return (
    <IconButton
      look="tinted"
      icon={icon}
      label={t(label)}
      aria-description={person}
      onClick={() => onTap()}
    />
  )
}

interface ContactButtonProps {
  way: ContactWay
  /** Tells screen readers whom the button reaches, in a list of several people. */
  person?: string | undefined
  onTap(): void
}

type ContactWay = 'call' | 'message' | 'mail' | 'add'

const ways: Readonly<Record<ContactWay, { label: TextKey; icon: LucideIcon }>> = {
  call: { label: 'call', icon: Phone },
  message: { label: 'send_message', icon: MessageSquareText },
  mail: { label: 'send_mail', icon: Mail },
  add: { label: 'add_contact', icon: UserPlus },
}
