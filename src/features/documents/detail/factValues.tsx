import type { DocumentDetail } from '../../../services/documents/DocumentDetail'
import { ContactLine } from '../../../shared/contact/ContactLine'
import { PeopleLink } from '../../../shared/contact/PeopleLink'
import { CopyButton } from '../../../ui_kit/buttons/CopyButton'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './factValues.module.css'

/** The number with which the document was submitted for signature. "N/A" if it wasn't. */
export function SubmissionNumber({ textId }: { textId: number }) {
  const t = useTexts()
  if (textId < 1) return 'N/A'
  return (
    <span className={styles.row}>
      <span className={styles.accent}>{textId}</span>
      <span className={styles.copy}>
        <CopyButton label={t('copy_submission_number')} text={`${textId}`} />
      </span>
    </span>
  )
}

/** Opens the person's contact details. If the bank doesn't know the person, this only shows the name. */
export function PersonLink({ id, name }: { id: number; name: string }) {
  if (id === 0 || !name) return name
  return <PeopleLink name={name} people={{ type: 0, ids: [id] }} />
}

export function Sender({ detail }: { detail: DocumentDetail }) {
  const { fullName, mobilePhone, email } = detail.creatorInfo
  return (
    <>
      <PersonLink id={detail.creatorIdVof2} name={fullName} />
      {(mobilePhone || email) && <ContactLine phone={mobilePhone} email={email} about={detail.title} />}
    </>
  )
}
