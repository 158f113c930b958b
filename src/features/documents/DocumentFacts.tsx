import { formatDateText } from '../../models/dates'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentFacts.module.css'

/** What the list knows of a document. */
export function DocumentFacts({ document }: { document: DocumentListItem }) {
  const t = useTexts()
  const facts: readonly (readonly [label: TextKey, value: string])[] = [
    ['document_code', document.code],
    ['user_sign', document.signer],
    ['org_release', document.officeSender],
    ['receive_date', formatDateText('dd/MM/yyyy HH:mm', document.receiveDate)],
    ['priorities', document.textType.priorityName],
  ]
  return (
    <article className={styles.facts}>
      <h2>{document.title}</h2>
      <dl>
        {facts
          .filter(([, value]) => value)
          .map(([label, value]) => (
            <div key={label}>
              <dt>{t(label)}</dt>
              <dd>{value}</dd>
            </div>
          ))}
      </dl>
      <p>{document.content}</p>
    </article>
  )
}
