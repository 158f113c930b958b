import type { Refusal } from '../../network/refusalOf'
import { reasonOf } from '../../services/certificates/reasonOf'
import { send } from '../../ui_kit/busy/send'
import { translate } from '../../ui_kit/texts/LanguageController'

/**
 * Sends one step of a longer process, such as a registration. Shows a message only after a failure. People can then
 * repeat the step.
 */
export const sendStep = <Value>(call: () => Promise<Value>) =>
  send(null, call, { success: '', failure: reasonOrUsual, unclear: () => translate('error_processing') })

/** Returns the service's message, or the usual one if there is none. */
export const reasonOrUsual = (refusal: Refusal | null) =>
  (refusal && reasonOf(refusal).message) || translate('error_processing')
