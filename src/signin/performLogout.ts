import { request } from '../network/request'
import { envValue } from '../platform/configuration'
import { Logger } from '../platform/Logger'
import { tellOtherTabs } from '../platform/otherTabs'
import { clearPictures } from '../platform/pictureCache/fetchPicture'
import { forgetWaitingDrafts } from '../state/drafts'
import { type Session, SessionStore } from '../state/Session'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { forgetCopies, forgetPerson } from './forgetPerson'
import { showMessagesOf } from './push/showMessagesOf'

/** Ends the session in all tabs, and leaves nothing of the person on this device. */
export async function performLogout() {
  // After one that has expired the person may work on in another tab. The next one's sign-in removes the rest.
  const { isOpen } = SessionStore.current
  if (isOpen) tellOtherTabs('')
  const hasLeft = leaveSession()
  showMessagesOf(null)
  if (isOpen) forgetPerson()
  else forgetCopies()
  await hasLeft
}

/** One person at a time: another tab tells who is signed in there, or that the person has signed out. */
export function signedInElsewhere(employeeId: string) {
  const { loginScreenShowing, user } = SessionStore.current
  if (!loginScreenShowing) {
    if (`${user.employeeId}` === employeeId) return
    void leaveSession()
    // No other tab can remove those that this one uses. What else is stored may be the next person's by now.
    void clearPictures()
  }
  forgetWaitingDrafts()
}

/** Here and at the bank. */
function leaveSession() {
  void signOutAtIdentityServer(SessionStore.current)
  SessionStore.begin()
  return navigation.resetTo('/LoginScreen')
}

/** Outlives the session, whose own calls are cancelled. Without an answer the token ends by itself. */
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
