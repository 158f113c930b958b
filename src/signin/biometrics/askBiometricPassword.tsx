import { Prefs } from '../../platform/Prefs'
import { NoticeDialog } from '../../ui_kit/dialogs/NoticeDialog'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { BiometricPassword } from './BiometricPassword'
import { biometricLooks } from './biometricLooks'
import { deviceBiometrics } from './deviceBiometrics'

/**
 * Returns the stored password for this name, after a check of finger or face. If there is none, this tells the person
 * and returns null.
 */
export async function askBiometricPassword(typedName: string) {
  const userName = typedName.trim()
  if (!userName) {
    showStatusToast('error', translate('toast_valid_login_username'))
    return null
  }
  if (userName !== Prefs.getLastAccount() || !(await BiometricPassword.isKept(userName))) {
    void showBiometricSetupNotice()
    return null
  }
  return BiometricPassword.unlock(userName)
}

const showBiometricSetupNotice = () =>
  navigation.show(() => (
    <NoticeDialog buttonLabel={translate(isTabletLayout() ? 'accept' : 'button_close')}>
      {biometricSetupText()}
    </NoticeDialog>
  ))

function biometricSetupText() {
  const look = biometricLooks[deviceBiometrics.state.signIn]
  return look ? translate(look.setup) : ''
}
