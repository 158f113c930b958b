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
 * The message that was tapped last, until it opens. It is kept outside the session, because its receiver may still have
 * to sign in. Nobody else gets to see it.
 */
let pending: { readonly message: PushPayload; readonly banner: LocalNotification } | null = null

/**
 * Stores a tapped message instead of the previous one, and opens it as soon as its receiver is signed in. If it can't
 * be opened, its banner appears again.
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

/**
 * Opens the stored message once. The main screen calls this at its start, for a message that was tapped before the
 * sign-in.
 */
export async function openPendingNotification() {
  if (!pending || !hasPendingNotification()) return
  const { message, banner } = pending
  const destination = pushDestination(message, isTabletLayout() ? 'tablet' : 'phone')
  pending = null
  if (!destination) return
  const { ending } = SessionStore.current
  await wait(destination.wait)
  if (ending.aborted || (await openPushTarget(destination))) return
  // Wait until the tapped banner has disappeared.
  await wait(250)
  if (!ending.aborted) showBanner(banner, message.receiverId || 'everybody')
}

/** Closes everything and opens a new main screen. Does nothing before the sign-in. */
async function goToMainScreen() {
  if (!SessionStore.current.loginScreenShowing) await navigation.resetTo('/MainScreen')
}
