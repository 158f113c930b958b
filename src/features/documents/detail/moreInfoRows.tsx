import { formatDateText } from '../../../models/dates'
import type { UserInfo } from '../../../models/UserInfo'
import type { AttachedDocument, DocumentStaffLine } from '../../../services/documents/DocumentTransfers'
import { ContactActionButtons } from '../../../shared/contact/ContactActionButtons'
import { PersonPicture } from '../../../shared/people/PersonPicture'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './moreInfoRows.module.css'

/** Somebody who has received a document, and the ways to contact them about it. */
export function PersonRow({ person, date = '', subject }: PersonRowProps) {
  const { fullName, gender, email, mobilePhone } = person
  return (
    <div className={styles.row}>
      <PersonPicture person={{ sex: gender }} size={24} />
      <div className={styles.person}>
        <p>
          <span>{fullName}</span>
          <time>{formatDateText('dd/MM/yyyy', date)}</time>
        </p>
        {email && <small>{email}</small>}
        <ContactActionButtons person={fullName} phone={mobilePhone} email={email} subject={subject} />
      </div>
    </div>
  )
}

interface PersonRowProps {
  person: Pick<UserInfo, 'fullName' | 'gender' | 'email' | 'mobilePhone'>
  /** When the person received the document. */
  date?: string
  /** The subject of an e-mail to the person. */
  subject: string
}

export const UnitRow = ({ unit, number }: { unit: DocumentStaffLine; number: number }) => (
  <p className={styles.row}>
    <span>
      {number}. {unit.receiverOrgName}
    </span>
    <time>{formatDateText('dd/MM/yyyy', unit.receiveDate)}</time>
  </p>
)

export function BaseDocumentRow({ base, number, onOpen }: BaseDocumentRowProps) {
  const t = useTexts()
  const { documentId, title, promulgateDate } = base.documentEntity
  return (
    <button type="button" className={styles.row} onClick={() => onOpen()}>
      <span className={styles.number}>{number}</span>
      <span className={styles.document}>
        <span>
          <b>{documentId} - </b>
          {title}
        </span>
        <small>
          {t('signer')}: {base.signFinalEmpName}
        </small>
        <small>
          {t('date_issued')}: {formatDateText('dd/MM/yyyy', promulgateDate)}
        </small>
      </span>
    </button>
  )
}

interface BaseDocumentRowProps {
  base: AttachedDocument
  number: number
  onOpen(): void
}
