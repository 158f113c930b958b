import { wait } from '../../platform/wait'
import { SessionStore } from '../../state/Session'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { PushPayload } from './PushPayload'
import { pushDestination } from './pushDestination'
import { openPushTarget } from './pushTargets'

/**
 * The message that was tapped last and has not been opened. It waits here, beside the session, since its
 * receiver may still have to sign in. Nobody else gets to see it.
 */
let pending: PushPayload | null = null

/** Keeps a tapped message in place of the one before, and opens it as soon as its receiver is signed in. */
export function storePushAndOpen(message: PushPayload, { restarts = false } = {}) {
  pending = message.with({ featureId: message.featureId.toLowerCase() })
  return restarts ? goToMainScreen() : openPendingNotification()
}

/** Whether a message waits for the person who is signed in. */
export function hasPendingNotification() {
  const { isOpen, user } = SessionStore.current
  return isOpen && pending?.receiverId === user.employeeId
}

/** Opens it, once. The main screen calls this when it stands, for what was tapped before the sign-in. */
export async function openPendingNotification() {
  if (!pending || !hasPendingNotification()) return
  const destination = pushDestination(pending, isTabletLayout() ? 'tablet' : 'phone')
  pending = null
  if (!destination) return
  const { ending } = SessionStore.current
  await wait(destination.wait)
  if (!ending.aborted) await openPushTarget(destination)
}

/** Leaves everything for a new main screen. At the login screen nothing happens. */
async function goToMainScreen() {
  if (!SessionStore.current.loginScreenShowing) await navigation.resetTo('/MainScreen')
}
