import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import type { ScreenProps } from '../../ui_kit/navigator/routes'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { SignText } from './SignText'

/** A look at one of several texts that will be signed together. */
export function DocumentPreview({ args }: ScreenProps<'DocumentPreview'>) {
  const t = useTexts()
  return (
    <PopupDialog width="70%" height="80%">
      <DialogTitleBar title={t('detail_document')} />
      <SignText opened={{ ...args, readOnly: true }} />
    </PopupDialog>
  )
}
