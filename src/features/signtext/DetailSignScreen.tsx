import { useModalTitleId } from '../../ui_kit/dialogs/Modal'
import { PageTitleBar } from '../../ui_kit/navigator/PageTitleBar'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DetailSignScreen.module.css'
import { SignText } from './SignText'

/** A text to sign: on the phone a page, on the tablet in a dialog that names it. */
export function DetailSignScreen({ args }: ScreenProps<'/DetailSignScreen'>) {
  const t = useTexts()
  // Whatever the layout has become meanwhile.
  if (useModalTitleId() !== undefined) return <SignText opened={args} />
  return (
    <main className={styles.page}>
      <PageTitleBar title={t('detail_document')} />
      <SignText opened={args} />
    </main>
  )
}
