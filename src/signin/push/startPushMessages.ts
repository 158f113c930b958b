import { Logger } from '../../platform/Logger'
import { Prefs } from '../../platform/Prefs'
import { PushService } from '../../platform/PushService'
import { registerPushDevice } from '../../services/device/registerPushDevice'
import { registry } from '../../state/ServiceRegistry'
import type { Session } from '../../state/Session'
import { loadHandlers } from './receivePushMessages'
import { showMessagesOf } from './showMessagesOf'

/** Starts push messages for the signed-in person, also while the application is closed. */
export function startPushMessages(session: Session) {
  const show = () => showMessagesOf(session.user.employeeId)
  show()
  // In another tab, an expired session of the same person may have hidden the content of messages. Show it again when
  // this tab is hidden.
  const restore = () => document.hidden && session.isOpen && show()
  // In some tests there is no `document`.
  globalThis.document?.addEventListener('visibilitychange', restore, { signal: session.ending })
  void registerPushDevice(session)
  // Load the handlers now: there may be no connection when a message is tapped.
  loadHandlers().catch((error) => Logger.info('PushService', error))
  void askAtFirstTouch(session, registry.get(PushService))
}

/**
 * Asks for the permission to show messages at the first tap, because browsers require a tap. Asks only once on each
 * device, because people refuse repeated questions. Taps in a dialog don't count, because they may make the device ask
 * something else, such as for a finger.
 */
async function askAtFirstTouch(session: Session, push: PushService) {
  if (Prefs.getString(hasAsked) || !(await push.canAsk())) return
  const asking = new AbortController()
  session.own(() => asking.abort())
  const ask = async ({ target }: Event) => {
    if ((target as Element).closest('[role="dialog"]')) return
    asking.abort()
    Prefs.setString(hasAsked, 'yes')
    if (await push.askPermission()) await registerPushDevice(session)
  }
  document.addEventListener('click', ask, { capture: true, signal: asking.signal })
}

const hasAsked = 'hasAskedForPush'
