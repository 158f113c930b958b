import { refusalOf } from '../../network/refusalOf'
import { isCancelled } from '../../platform/isCancelled'
import { Logger } from '../../platform/Logger'
import { showStatusToast } from '../toasts/toasts'
import { type FailureWords, wordsOf } from './send'
import { whileBusy } from './whileBusy'

/**
 * Loads something while the person waits. If that fails, shows a message and returns null:
 *
 *   const managers = await lookUp(() => this.units.getManagers(unitId), translate('error_data'))
 *   if (!managers) return
 */
export async function lookUp<Value>(
  call: () => Promise<Value>,
  failure: FailureWords,
): Promise<Value | null> {
  try {
    return await whileBusy(call)
  } catch (error) {
    if (isCancelled(error)) return null
    Logger.info('lookUp', error)
    showStatusToast('error', wordsOf(failure, refusalOf(error)))
    return null
  }
}
