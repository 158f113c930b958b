import type { LocalNotification } from '../../platform/LocalNotificationService'
import { wait } from '../../platform/wait'
import { SessionStore } from '../../state/Session'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { showBanner } from './banners'
import type { PushPayload } from './PushPayload'
import { pushDestination } from './pushDestination'
import { openPushTarget } from './pushTargets'

/**
 * The message that was tapped last and has not been opened. It waits here, beside the session, since its
 * receiver may still have to sign in. Nobody else gets to see it.
 */
let pending: { readonly message: PushPayload; readonly banner: LocalNotification } | null = null

/**
 * Keeps a tapped message in place of the one before, and opens it as soon as its receiver is signed in. While it can't be
 * opened its banner is there for another tap.
 */
export function storePushAndOpen(message: PushPayload, banner: LocalNotification, { restarts = false } = {}) {
  pending = { message: message.with({ featureId: message.featureId.toLowerCase() }), banner }
  return restarts ? goToMainScreen() : openPendingNotification()
}

/** Whether a message waits for the person who is signed in, or for everybody. */
export function hasPendingNotification() {
  const { isOpen, user } = SessionStore.current
  return isOpen && pending !== null && [user.employeeId, 0].includes(pending.message.receiverId)
}

/** Opens it, once. The main screen calls this when it stands, for what was tapped before the sign-in. */
export async function openPendingNotification() {
  if (!pending || !hasPendingNotification()) return
  const { message, banner } = pending
  const destination = pushDestination(message, isTabletLayout() ? 'tablet' : 'phone')
  pending = null
  if (!destination) return
  const { ending } = SessionStore.current
  await wait(destination.wait)
  if (ending.aborted || (await openPushTarget(destination))) return
  // The one that was tapped leaves first.
  await wait(250)
  if (!ending.aborted) showBanner(banner, message.receiverId || 'everybody')
}

/** Leaves everything for a new main screen. At the login screen nothing happens. */
async function goToMainScreen() {
  if (!SessionStore.current.loginScreenShowing) await navigation.resetTo('/MainScreen')
}
