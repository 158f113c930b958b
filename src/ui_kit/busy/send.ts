import { RequestException } from '../../network/RequestException'
import { type Refusal, refusalOf } from '../../network/refusalOf'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { SessionStore } from '../../state/Session'
import { translate } from '../texts/LanguageController'
import { showStatusToast } from '../toasts/toasts'
import { whileBusy } from './whileBusy'

/**
 * Sends what the person entered, and always tells how it went. True when it is done.
 *
 *   const isSent = await send(() => this.sign.restoreText(textId), {
 *     success: translate('resubmit_sign_success'),
 *     failure: (refusal) => refusal?.message || translate('unknown'),
 *   })
 *   if (isSent) close()
 */
export async function send(call: () => Promise<unknown>, { success, failure }: Outcome): Promise<boolean> {
  const { ending } = SessionStore.current
  try {
    await whileBusy(call)
  } catch (error) {
    if (ending.aborted || isCancelled(error)) return false
    Logger.info('send', error)
    const isUnclear = success && error instanceof RequestException && error.mayHaveCounted
    showStatusToast('error', isUnclear ? translate('maybe_sent') : reasonOf(error, failure))
    return false
  }
  if (ending.aborted) return false
  if (success) showStatusToast('success', success)
  return true
}

const reasonOf = (error: unknown, failure: Outcome['failure']) =>
  typeof failure === 'string' ? failure : failure(refusalOf(error))

interface Outcome {
  /** Left out where nothing changes at the bank. Otherwise people learn that it may have counted without an answer. */
  success?: string
  /** A function where the service's own words are shown; it is given null when no answer came. */
  failure: string | ((refusal: Refusal | null) => string)
}
