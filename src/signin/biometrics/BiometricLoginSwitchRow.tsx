import { Logger } from '../../platform/Logger'
import { accountKey, Prefs } from '../../platform/Prefs'
import { useController, useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { SwitchRow } from '../../ui_kit/fields/SwitchRow'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import styles from './BiometricLoginSwitchRow.module.css'
import { BiometricPassword } from './BiometricPassword'
import { biometricLooks } from './biometricLooks'
import { deviceBiometrics, useDeviceBiometrics } from './deviceBiometrics'

/** Switches sign-in by finger or face on and off for the signed-in person. */
export function BiometricLoginSwitchRow() {
  const t = useTexts()
  const look = biometricLooks[useDeviceBiometrics().signIn]
  const setting = useController(
    () => new BiometricLoginSetting(),
    (setting) => setting.valueRequested(),
  )
  const { isOn, isUnsupported } = useControllerState(setting)
  if (isUnsupported) return <p className={styles.note}>{t('quick_signin_unsupported')}</p>
  if (!look) return null
  return <SwitchRow icon={look.icon} label={t(look.signIn)} isOn={isOn} onSwitch={setting.switched} />
}

class BiometricLoginSetting extends StateController<SettingState> {
  readonly #session = SessionStore.current

  constructor() {
    super({ isOn: null, isUnsupported: false })
  }

  async valueRequested() {
    this.emit({ isOn: await BiometricPassword.isKept(this.#session.userName) })
  }

  switched = this.single(async (_, isOn: boolean) => {
    this.emit({ isOn })
    try {
      await this.#store(isOn)
    } catch (error) {
      Logger.info('BiometricLoginSetting', error)
      showStatusToast('error', translate('error_processing'))
    } finally {
      // Check the result: the person may have cancelled, and some devices show only now that they can't store a
      // password.
      await deviceBiometrics.checkRequested()
      this.emit({ isUnsupported: !deviceBiometrics.canSignIn })
      await this.valueRequested()
    }
  })

  async #store(isOn: boolean) {
    const { userName } = this.#session
    if (!isOn) return BiometricPassword.forget(userName)
    await BiometricPassword.keep(this.#session)
    // `SetupDefaultDialog` reads this value, and no longer offers to sign in with finger or face.
    Prefs.setBool(accountKey(userName), false)
  }
}

interface SettingState {
  /** Null until the device has answered. */
  readonly isOn: boolean | null
  /** The device has turned out to be unable to store a password. */
  readonly isUnsupported: boolean
}
