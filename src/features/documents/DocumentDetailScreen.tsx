import { useLayout } from '../../ui_kit/look/useLayout'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentDetailScreen.module.css'
import { DocumentFacts } from './DocumentFacts'

/** A page on the phone. The tablet shows it in a dialog, which has a title bar of its own. */
export function DocumentDetailScreen({ args }: ScreenProps<'detail_document'>) {
  const t = useTexts()
  return (
    <main className={styles.page}>
      {useLayout() === 'phone' && <PageTitleBar title={t('detail_document')} />}
      <DocumentFacts document={args.document} />
    </main>
  )
}
