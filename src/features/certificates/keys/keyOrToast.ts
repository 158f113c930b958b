import { KeyStoreError } from '../../../platform/DeviceKeyStore'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'

/** Null when the device's key store fails, which the person is told with the code for the help desk. */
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
