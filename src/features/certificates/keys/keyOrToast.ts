import { KeyStoreError } from '../../../platform/DeviceKeyStore'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'

/** Returns null if the device's key store fails, and tells people the error code for the help desk. */
export async function keyOrToast(run: () => Promise<string>) {
  try {
    return await run()
  } catch (error) {
    if (!(error instanceof KeyStoreError)) throw error
    const reason = translate(error.code === 'RSA-100' ? 'error_processing' : 'key_answer_failed')
    showStatusToast('error', `[${error.code}] ${reason}`)
    return null
  }
}
