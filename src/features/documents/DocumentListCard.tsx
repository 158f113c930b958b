import { Star } from 'lucide-react'
import { formatShortDate } from '../../models/dates'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { urgencyOf } from '../../services/documents/urgency'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentListCard.module.css'

/** What the lists tell about a document. */
export function DocumentListCard({ document, showsDeadline }: DocumentListCardProps) {
  const t = useTexts()
  const { documentId, title, signer, receiveDate, confirmTime, textType } = document
  const urgency = urgencyOf(textType.priorityId)
  const isImportant = document.isImportantAll === 1
  return (
    <span className={styles.card} data-unread={!confirmTime || undefined}>
      <span className={styles.lines}>
        <span className={styles.line}>
          <span className={styles.title}>
            <span className={styles.accent}>{documentId} - </span>
            {title}
          </span>
          <span className={styles.marks}>
            {receiveDate && <span>{formatShortDate(receiveDate)}</span>}
            {urgency && (
              <span className={styles.urgency} data-urgency={urgency}>
                {t(urgency)}
              </span>
            )}
          </span>
        </span>
        <span className={styles.line}>
          <span className={styles.signer}>
            {t('user_sign')}: <span className={styles.accent}>{signer}</span>
          </span>
          {showsDeadline && (
            <span className={styles.deadline}>
              {isImportant && (
                <Star size={14} className={styles.star} role="img" aria-label={t('important')} />
              )}
              {document.dueStatusProcess && <span className={styles.due}>{document.dueStatusProcess}</span>}
            </span>
          )}
        </span>
      </span>
    </span>
  )
}

interface DocumentListCardProps {
  document: DocumentListItem
  /** Also whether it is important. */
  showsDeadline?: boolean
}
