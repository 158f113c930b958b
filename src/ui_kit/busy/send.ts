import { type Refusal, refusalOf } from '../../network/refusalOf'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { SessionStore } from '../../state/Session'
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
    showStatusToast('error', typeof failure === 'string' ? failure : failure(refusalOf(error)))
    return false
  }
  if (ending.aborted) return false
  if (success) showStatusToast('success', success)
  return true
}

interface Outcome {
  /** Left out where the screen itself shows that it is done. */
  success?: string
  /** A function where the service's own words are shown; it is given null when no answer came. */
  failure: string | ((refusal: Refusal | null) => string)
}
