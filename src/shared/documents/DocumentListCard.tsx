import { Star } from 'lucide-react'
import { formatShortDate } from '../../models/dates'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentListCard.module.css'
import { UrgencyTag } from './UrgencyTag'

/**
 * A document in a list. If documents can be ticked, a tap anywhere on the card ticks it:
 *
 *   <DocumentListCard document={document} isTicked={ids.has(id)} onTick={() => ticked.toggle(document)} />
 */
export function DocumentListCard({ document, isTicked, showsDeadline, onTick }: DocumentListCardProps) {
  const t = useTexts()
  const { documentId, title, signer, receiveDate, confirmTime, textType } = document
  const isImportant = document.isImportantAll === 1
  const Frame = onTick ? 'label' : 'span'
  return (
    <Frame className={styles.card} data-unread={!confirmTime || undefined}>
      {onTick && <input type="checkbox" checked={isTicked} onChange={() => onTick()} />}
      <span className={styles.lines}>
        <span className={styles.line}>
          <span className={styles.title}>
            <span className={styles.accent}>{documentId} - </span>
            {title}
            {!confirmTime && <span role="img" aria-label={t('unread')} />}
          </span>
          <span className={styles.marks}>
            {receiveDate && <span>{formatShortDate(receiveDate)}</span>}
            <UrgencyTag priorityId={textType.priorityId} />
          </span>
        </span>
        <span className={styles.line}>
          <span className={styles.signer}>
            {signer && (
              <>
                {t('user_sign')}: <span className={styles.accent}>{signer}</span>
              </>
            )}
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
    </Frame>
  )
}

interface DocumentListCardProps {
  document: DocumentListItem
  isTicked?: boolean
  /** Shows the deadline, and a star if the document is important. */
  showsDeadline?: boolean
  /** Adds a check box to the card. */
  onTick?(): void
}
