import type { Refusal } from '../../network/refusalOf'
import { reasonOf } from '../../services/certificates/reasonOf'
import { send } from '../../ui_kit/busy/send'
import { translate } from '../../ui_kit/texts/LanguageController'

/** One step on a way of several. It can be taken again, so people only learn why it failed. */
export const sendStep = <Value>(call: () => Promise<Value>) =>
  send(null, call, { success: '', failure: reasonOrUsual, unclear: () => translate('error_processing') })

/** What the service says, where it says something. */
export const reasonOrUsual = (refusal: Refusal | null) =>
  (refusal && reasonOf(refusal).message) || translate('error_processing')
