import { callNumber, writeMail } from '../../platform/links'
import type { StaffContact } from '../../services/people/StaffContact'
import { ContactButton } from '../../shared/contact/ContactButton'
import { PersonPicture } from '../../shared/people/PersonPicture'
import { HighlightedText } from '../../ui_kit/texts/HighlightedText'
import styles from './ContactCard.module.css'

/** A colleague in the directory. The keyword of the search is marked in the texts. */
export function ContactCard({ contact, keyword = '', isSelected = false, onSelect }: ContactCardProps) {
  const { fullName, position, groupName, email, mobile } = contact
  const lines = { post: [position, groupName].filter(Boolean).join(' - '), email, mobile }
  return (
    <article className={styles.card} data-selected={isSelected || undefined}>
      <button
        type="button"
        className={styles.person}
        aria-current={isSelected || undefined}
        onClick={() => onSelect()}
      >
        <PersonPicture person={contact} size={48} />
        <span className={styles.texts}>
          <strong>
            <HighlightedText text={fullName} part={keyword} />
          </strong>
          {Object.entries(lines).map(
            ([name, line]) =>
              line && (
                <span key={name}>
                  <HighlightedText text={line} part={keyword} />
                </span>
              ),
          )}
        </span>
      </button>
      <div className={styles.buttons}>
        {mobile && <ContactButton way="call" person={fullName} onTap={() => callNumber(mobile)} />}
        {email && <ContactButton way="mail" person={fullName} onTap={() => writeMail(email)} />}
      </div>
    </article>
  )
}

interface ContactCardProps {
  contact: StaffContact
  keyword?: string
  /** Whether the contact is open beside the list. */
  isSelected?: boolean
  onSelect(): void
}
