import { DetailPage } from '../../ui_kit/dialogs/DetailPage'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { SignText } from './SignText'

/** A text to sign. */
export function DetailSignScreen({ args }: ScreenProps<'/DetailSignScreen'>) {
  const t = useTexts()
  return (
    <DetailPage title={t('detail_document')}>
      <SignText opened={args} />
    </DetailPage>
  )
}
