import { TriangleAlert } from 'lucide-react'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'

/**
 * Asks people to register a picture of their signature, because they can't sign without one. Returns true if they have.
 */
export async function askForSignatureImage() {
  const isWanted = await askConfirmation({
    title: translate('no_image_sign'),
    message: <PictureMessage icon={TriangleAlert}>{translate('note_no_image_sign')}</PictureMessage>,
    cancelLabel: translate('button_close'),
    confirmLabel: translate('register_image_sign'),
  })
  return isWanted && (await navigation.showNamed('/signatureImage', undefined, { leaveBy: 'back' })) === true
}
