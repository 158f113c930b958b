import { request } from '../network/request'
import { envValue } from '../platform/configuration'
import { Logger } from '../platform/Logger'
import { tellOtherTabs } from '../platform/otherTabs'
import { accountKey } from '../platform/Prefs'
import { clearPictures } from '../platform/pictureCache/fetchPicture'
import { keepDraftsOnlyFor } from '../state/drafts'
import { type Session, SessionStore } from '../state/Session'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { forgetCopies, forgetPerson } from './forgetPerson'
import { showMessagesOf } from './push/showMessagesOf'

/** Signs the person out in all tabs, and deletes their data from this device. */
export async function performLogout() {
  // If the session has expired in this tab, the person may still be working in another one. So don't sign out the other
  // tabs, and delete only copies of data that can be loaded again. If somebody else signs in, `afterSignIn` deletes the
  // rest.
  const { isOpen } = SessionStore.current
  if (isOpen) tellOtherTabs('')
  const hasLeft = leaveSession()
  showMessagesOf(null)
  if (isOpen) forgetPerson()
  else forgetCopies()
  await hasLeft
}

/**
 * Called when somebody has signed in or out in another tab. `account` is "" after a sign-out. Only one person can use
 * the application at a time, so this tab leaves the session of anybody else.
 */
export function signedInElsewhere(account: string) {
  const { loginScreenShowing, userName } = SessionStore.current
  if (!loginScreenShowing && accountKey(userName) !== account) {
    void leaveSession()
    // Only this tab can remove the pictures that it uses. Other stored data may already belong to the next person.
    void clearPictures()
  }
  keepDraftsOnlyFor(account)
}

/** Ends the session here and at the bank. */
function leaveSession() {
  void signOutAtIdentityServer(SessionStore.current)
  SessionStore.begin()
  return navigation.resetTo('/LoginScreen')
}

/**
 * Sends the request without the session's signal, because the session is ending. If it fails, the token expires by
 * itself.
 */
async function signOutAtIdentityServer({ accountType, accessToken, refreshToken }: Session) {
  if (!accessToken) return
  const setting = accountType === 'bank' ? 'KEY_CLOAK_URL_BANK_LOGOUT' : 'KEY_CLOAK_URL_MEMBER_LOGOUT'
  try {
    await request(envValue(setting), {
      headers: { Authorization: `Bearer ${accessToken}` },
      body: new URLSearchParams({ refresh_token: refreshToken }),
    })
  } catch (error) {
    Logger.error('performLogout', error)
  }
}
