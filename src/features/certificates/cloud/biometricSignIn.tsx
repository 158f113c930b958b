import { Fingerprint } from 'lucide-react'
import { BiometricPassword } from '../../../signin/biometrics/BiometricPassword'
import { SessionStore } from '../../../state/Session'
import { askConfirmation } from '../../../ui_kit/dialogs/ConfirmDialog'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'

/** Whether the person signs in with finger or face. Only then can they agree to cloud signatures on this device. */
export const hasBiometricSignIn = () => BiometricPassword.isKept(SessionStore.current.userName)

export async function offerBiometricSignIn() {
  const isWanted = await askConfirmation({
    title: translate('sign_viettel_ca'),
    message: <PictureMessage icon={Fingerprint}>{translate('notify_setup_not_biometric1')}</PictureMessage>,
    cancelLabel: translate('escape'),
    confirmLabel: translate('activated'),
  })
  if (isWanted) void navigation.open('/SettingPage')
}
