import { accountKey, Prefs } from '../../platform/Prefs'
import { SessionStore } from '../../state/Session'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../ui_kit/dialogs/PopupDialog'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { translate } from '../../ui_kit/texts/LanguageController'
import { BiometricLoginSwitchRow } from './BiometricLoginSwitchRow'
import { deviceBiometrics } from './deviceBiometrics'
import styles from './SetupDefaultDialog.module.css'

export const SetupDefaultDialog = {
  /**
   * Offers to sign in with finger or face from now on. Each person gets this offer only once on a device, as soon as
   * the device can do it. The promise ends when the dialog has closed.
   */
  async showOncePerUser() {
    const { userName, ending } = SessionStore.current
    const offerKey = accountKey(userName)
    if (!Prefs.getBoolOrTrue(offerKey)) return
    await deviceBiometrics.checkRequested()
    if (!deviceBiometrics.canSignIn || ending.aborted) return
    Prefs.setBool(offerKey, false)
    await navigation.show((close) => (
      <PopupDialog>
        <DialogTitleBar title={translate('setup_default')} hasClose={false} />
        <div className={styles.row}>
          <BiometricLoginSwitchRow />
        </div>
        <footer className={styles.footer}>
          <PrimaryButton onClick={() => close()}>{translate('button_close')}</PrimaryButton>
        </footer>
      </PopupDialog>
    ))
  },
}
