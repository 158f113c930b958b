import { formatDate } from '../../models/dates'
import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FolderDocumentRow.module.css'

export function FolderDocumentRow({ document, isChosen, onChange }: FolderDocumentRowProps) {
  const t = useTexts()
  const { documentId, title, signer, receiveDate } = document
  return (
    <label className={styles.row}>
      <span className={styles.title}>
        <strong>{documentId}</strong> - {title}
      </span>
      <input type="checkbox" checked={isChosen} onChange={(event) => onChange(event.target.checked)} />
      <span className={styles.signer}>{signer && `${t('user_sign')}: ${signer}`}</span>
      <span className={styles.date}>{receiveDate && formatDate('dd/MM', receiveDate)}</span>
    </label>
  )
}

interface FolderDocumentRowProps {
  document: ReceivedDocument
  isChosen: boolean
  onChange(isChosen: boolean): void
}
