import { Trash2 } from 'lucide-react'
import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { chooseDocuments } from '../../shared/documents/DocumentPickerScreen'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentsField.module.css'

/** Documents that a form refers to, with the way to choose them. */
export function DocumentsField({ documents, onChange }: DocumentsFieldProps) {
  const t = useTexts()
  const choose = async () => {
    const chosen = await chooseDocuments(documents)
    if (chosen) onChange(chosen)
  }
  return (
    <div>
      <button type="button" className={styles.choose} onClick={choose}>
        {t('choose_vb')}
      </button>
      {documents.length > 0 && (
        <ul className={styles.documents}>
          {documents.map(({ documentId, code, title }) => (
            <li key={documentId}>
              <span>
                {code} <b>{title}</b>
              </span>
              <IconButton
                icon={Trash2}
                label={`${t('remove')} ${code} ${title}`}
                onClick={() => onChange(documents.filter((each) => each.documentId !== documentId))}
              />
            </li>
          ))}
        </ul>
      )}
    </div>
  )
}

interface DocumentsFieldProps {
  documents: readonly ReceivedDocument[]
  onChange(documents: readonly ReceivedDocument[]): void
}
