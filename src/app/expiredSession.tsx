import { performLogout } from '../signin/performLogout'
import { withdrawBanners } from '../signin/push/banners'
import { SessionStore } from '../state/Session'
import { LoadingOverlay } from '../ui_kit/busy/LoadingOverlay'
import { ExpiredSessionDialog } from '../ui_kit/dialogs/ExpiredSessionDialog'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { toasts } from '../ui_kit/toasts/toasts'

let isShown = false

/** However many calls are refused, the person is told once. The only way on is the sign-in page. */
export async function showExpiredSession() {
  // While somebody signs in, the form tells how that ended.
  const session = SessionStore.current
  if (isShown || session.loginScreenShowing) return
  isShown = true
  session.isExpired = true
  withdrawBanners()
  toasts.closeAll()
  // Whoever picks the device up must not read what was open. Nothing shows behind a page.
  void navigation.openPage(() => null, { leaveBy: 'buttons' })
  // The call that the person waits for may still count, and what it leads to must not cover the notice.
  await LoadingOverlay.ended()
  // Meanwhile another tab may have led to the sign-in page.
  if (!session.ending.aborted) {
    await navigation.openPage(() => <ExpiredSessionDialog onAccept={performLogout} />, { leaveBy: 'buttons' })
  }
  isShown = false
}
