import type { Refusal } from '../../../network/refusalOf'
import { reasonOf } from '../../../services/certificates/reasonOf'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'

/** Returns the message of Viettel Cloud CA, or else the meaning of the error code. */
export function cloudErrorText(refusal: Refusal | null, usual: TextKey = 'error_processing') {
  if (!refusal) return translate(usual)
  const { code, message } = reasonOf(refusal)
  return message || translate(cloudErrors[code] ?? usual)
}

const cloudErrors: Readonly<Record<string, TextKey>> = {
  '9191': 'account_not_exits_on_HCM_system',
  '9192': 'account_not_exits_on_viettel_system',
  '9193': 'otp_code_invalid',
  '9194': 'over_device_number',
  '9195': 'sign_verify_fail',
  '9196': 'not_doc_for_sign',
}
