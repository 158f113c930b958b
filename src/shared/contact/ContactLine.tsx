import { useTexts } from '../../ui_kit/texts/LanguageController'
import { ContactActionButtons } from './ContactActionButtons'
import styles from './ContactLine.module.css'

/** Shows how to reach a person. `about` is the title of the document or text to write about. */
export function ContactLine({ phone, email, about }: ContactLineProps) {
  const t = useTexts()
  return (
    <span className={styles.line}>
      <span className={styles.phone}>{phone}</span>
      <ContactActionButtons phone={phone} email={email} subject={`${t('about_doc')} "${about}"`} />
    </span>
  )
}

interface ContactLineProps {
  phone: string
  email: string
  about: string
}
