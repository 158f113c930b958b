import { callNumber, writeMail, writeMessage } from '../../platform/links'
import styles from './ContactActionButtons.module.css'
import { ContactButton } from './ContactButton'

/** Buttons to call a person and to write to them, as far as `phone`, `email` and `subject` are known. */
export function ContactActionButtons({ person, phone, email, subject, isSpread }: ContactActionButtonsProps) {
  return (
    <div className={styles.buttons} data-spread={isSpread || undefined}>
      {phone && <ContactButton way="call" person={person} onTap={() => callNumber(phone)} />}
      {phone && <ContactButton way="message" person={person} onTap={() => writeMessage(phone)} />}
      {email && subject && (
        <ContactButton way="mail" person={person} onTap={() => writeMail(email, subject)} />
      )}
    </div>
  )
}

interface ContactActionButtonsProps {
  /** The person's name, for screen readers. */
  person?: string
  /** `phone` and `email` are "" if they are unknown. */
  phone: string
  email: string
  subject: string
  /** Spreads the buttons across the row. By default they are side by side at its start. */
  isSpread?: boolean
}
