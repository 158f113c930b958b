import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentDetailPane.module.css'
import { DocumentFacts } from './DocumentFacts'

/** Beside the list of the tablet: the document that is chosen there. Without one the list says why. */
export function DocumentDetailPane({ list }: { list: DocumentListController }) {
  const t = useTexts()
  const { rows, selectedIndex } = useControllerState(list.documents)
  const document = rows[selectedIndex]
  return (
    <section className={styles.pane} aria-label={t('detail_document')}>
      {document && <DocumentFacts key={document.documentId} document={document} />}
    </section>
  )
}
