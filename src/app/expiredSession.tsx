import { performLogout } from '../signin/performLogout'
import { withdrawBanners } from '../signin/push/banners'
import { SessionStore } from '../state/Session'
import { LoadingOverlay } from '../ui_kit/busy/LoadingOverlay'
import { ExpiredSessionDialog } from '../ui_kit/dialogs/ExpiredSessionDialog'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { toasts } from '../ui_kit/toasts/toasts'

let isShown = false

/**
 * Tells people that their session has expired, only once for any number of refused calls. They can only go on to the
 * sign-in page.
 */
export async function showExpiredSession() {
  // On the sign-in page, the form itself tells people what went wrong.
  const session = SessionStore.current
  if (isShown || session.loginScreenShowing) return
  isShown = true
  session.isExpired = true
  withdrawBanners()
  toasts.closeAll()
  // An empty page covers what was open, because somebody else may pick up the device.
  void navigation.openPage(() => null, { leaveBy: 'buttons' })
  // A call may still be running. Wait for its end, because the pages that it opens must not cover the notice.
  await LoadingOverlay.ended()
  // Meanwhile another tab may have brought people to the sign-in page.
  if (!session.ending.aborted) {
    await navigation.openPage(() => <ExpiredSessionDialog onAccept={performLogout} />, { leaveBy: 'buttons' })
  }
  isShown = false
}
