import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { chooseDocuments } from '../../shared/documents/DocumentPickerScreen'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { ChosenRows } from './ChosenRows'
import styles from './DocumentsField.module.css'

/** The documents that a form refers to, with a button for choosing them. */
export function DocumentsField({ documents, onChange }: DocumentsFieldProps) {
  const t = useTexts()
  const choose = async () => {
    const chosen = await chooseDocuments(documents)
    if (chosen) onChange(chosen)
  }
  return (
    <>
      <button type="button" className={styles.choose} onClick={choose}>
        {t('choose_vb')}
      </button>
      <ChosenRows
        chosen={documents}
        marks="dots"
        idOf={({ documentId }) => documentId}
        nameOf={({ code, title }) => `${code} ${title}`}
        onChange={onChange}
      >
        {({ code, title }) => (
          <div className={styles.document}>
            {code} <b>{title}</b>
          </div>
        )}
      </ChosenRows>
    </>
  )
}

interface DocumentsFieldProps {
  documents: readonly ReceivedDocument[]
  onChange(documents: readonly ReceivedDocument[]): void
}
