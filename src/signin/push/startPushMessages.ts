import { Logger } from '../../platform/Logger'
import { Prefs } from '../../platform/Prefs'
import { PushService } from '../../platform/PushService'
import { registerPushDevice } from '../../services/device/registerPushDevice'
import { registry } from '../../state/ServiceRegistry'
import type { Session } from '../../state/Session'
import { loadHandlers } from './receivePushMessages'
import { showMessagesOf } from './showMessagesOf'

/** From now on this device tells the person what waits for them, also while the application is closed. */
export function startPushMessages(session: Session) {
  const show = () => showMessagesOf(session.user.employeeId)
  show()
  // A session of the same person may have expired in another tab, and have hidden them. They show when nobody looks here.
  const restore = () => document.hidden && session.isOpen && show()
  // Tests of what follows a sign-in run without a browser.
  globalThis.document?.addEventListener('visibilitychange', restore, { signal: session.ending })
  void registerPushDevice(session)
  // A message may be tapped when there is no connection any more.
  loadHandlers().catch((error) => Logger.info('PushService', error))
  void askAtFirstTouch(session, registry.get(PushService))
}

/**
 * Browsers let a page ask only when somebody has just touched it, and people refuse what asks again: so once for each
 * device, and never in the middle of a dialog, which may need the device's attention itself.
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
