import { request } from '../network/request'
import { envValue } from '../platform/configuration'
import { Logger } from '../platform/Logger'
import { Prefs } from '../platform/Prefs'
import { clearPictures } from '../platform/pictureCache/fetchPicture'
import { type Session, SessionStore } from '../state/Session'
import { navigation } from '../ui_kit/navigator/NavigationService'

/** Ends the session, here and at the bank, and leaves nothing of the person on this device. */
export async function performLogout() {
  void signOutAtIdentityServer(SessionStore.current)
  SessionStore.begin()
  // The next person's sign-in waits for it, but nobody goes on reading meanwhile.
  void Prefs.clearCachedLists()
  void clearPictures()
  Prefs.clearMiniProgramTexts()
  await navigation.resetTo('/LoginScreen')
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
