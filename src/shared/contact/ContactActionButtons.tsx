import { callNumber, writeMail, writeMessage } from '../../platform/links'
import styles from './ContactActionButtons.module.css'
import { ContactButton } from './ContactButton'

/** The ways to reach a person, as far as number and address are known. A mail needs a subject. */
export function ContactActionButtons({ phone, email, subject, isSpread }: ContactActionButtonsProps) {
  return (
    <div className={styles.buttons} data-spread={isSpread || undefined}>
      {phone && <ContactButton way="call" onTap={() => callNumber(phone)} />}
      {phone && <ContactButton way="message" onTap={() => writeMessage(phone)} />}
      {email && subject && <ContactButton way="mail" onTap={() => writeMail(email, subject)} />}
    </div>
  )
}

interface ContactActionButtonsProps {
  /** "" when unknown, as the address. */
  phone: string
  email: string
  /** Of the mail. */
  subject: string
  /** Across the row, instead of side by side at its start. */
  isSpread?: boolean
}
