import { DotsLoadingIndicator } from '../../ui_kit/busy/DotsLoadingIndicator'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { SignText } from './SignText'

/** Beside the list of the tablet. The open text stays while the list loads anew. */
export function SignDetailPane({ args: { text, status } }: ScreenProps<'SignDetailPane'>) {
  const t = useTexts()
  if (text) {
    const { type, subType, textId } = text
    return <SignText key={`${type} ${subType} ${textId}`} opened={text} />
  }
  if (status === 'initial' || status === 'loading') return <DotsLoadingIndicator />
  return <EmptyDataView message={t(status === 'failed' ? 'error_data' : 'no_data')} />
}
