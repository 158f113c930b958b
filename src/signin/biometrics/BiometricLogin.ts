import { biometricService } from '../../platform/biometrics'
import { translate } from '../../ui_kit/texts/LanguageController'

export const BiometricLogin = {
  /** True when the person has shown finger or face. */
  authenticate: async () => (await (await biometricService())?.authenticate(biometricPrompt())) ?? false,
}

export const biometricPrompt = () => ({
  title: translate('title_popup_biometric'),
  reason: translate('header_popup_biometric'),
  cancelLabel: translate('cancel'),
})
