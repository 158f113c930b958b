import { accountKey, Prefs } from '../../platform/Prefs'
import { useController, useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { SwitchRow } from '../../ui_kit/fields/SwitchRow'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { BiometricPassword } from './BiometricPassword'
import { biometricLooks } from './biometricLooks'
import { useDeviceBiometrics } from './deviceBiometrics'

/** Whether the signed-in person can use finger or face the next time. */
export function BiometricLoginSwitchRow() {
  const t = useTexts()
  const { kind } = useDeviceBiometrics()
  const setting = useController(
    () => new BiometricLoginSetting(),
    (setting) => setting.valueRequested(),
  )
  const { isOn } = useControllerState(setting)
  if (kind === 'none' || isOn === null) return null
  const { icon, label } = biometricLooks[kind]
  return <SwitchRow icon={icon} label={t(label)} isOn={isOn} onSwitch={setting.switched} />
}

class BiometricLoginSetting extends StateController<{ readonly isOn: boolean | null }> {
  readonly #session = SessionStore.current

  constructor() {
    super({ isOn: null })
  }

  async valueRequested() {
    this.emit({ isOn: await BiometricPassword.isKept(this.#session.userName) })
  }

  switched = this.single(async (_, isOn: boolean) => {
    this.emit({ isOn })
    try {
      await this.#store(isOn)
    } finally {
      // The key store may have refused.
      await this.valueRequested()
    }
  })

  async #store(isOn: boolean) {
    const { userName } = this.#session
    if (!isOn) return BiometricPassword.forget(userName)
    await BiometricPassword.keep(this.#session)
    // Nothing left to offer.
    Prefs.setBool(accountKey(userName), false)
  }
}
