import { CrashReporter } from '../platform/CrashReporter'
import { Logger } from '../platform/Logger'
import { tellOtherTabs } from '../platform/otherTabs'
import { accountKey, Prefs } from '../platform/Prefs'
import { AuthRepository } from '../services/auth/AuthRepository'
import { OrganizationRepository } from '../services/units/OrganizationRepository'
import { backgroundSigning } from '../shared/signlists/BackgroundSigning'
import { drafts } from '../state/drafts'
import { registry } from '../state/ServiceRegistry'
import type { Session } from '../state/Session'
import { BiometricPassword } from './biometrics/BiometricPassword'
import { forgetPerson } from './forgetPerson'
import { showWaitingBanners } from './push/banners'
import { startPushMessages } from './push/startPushMessages'

/** Does what follows a sign-in, apart from opening the next page. The person doesn't wait for any of it. */
export function afterSignIn(session: Session) {
  const { userName, user } = session
  const account = accountKey(userName)
  BiometricPassword.syncAfterLogin(session).catch((error) => Logger.error('signIn', error))
  // Somebody else's session may have ended without a sign-out, and left data on this device.
  if (Prefs.getLastAccount() !== account) forgetPerson()
  Prefs.setLastAccount(userName)
  tellOtherTabs(account)
  // Restores the drafts of this person, or deletes those of somebody else.
  drafts(session)
  if (Prefs.getSignType(userName) === -1) Prefs.saveSignType(userName, user.caSimPhoneNumber ? 2 : 1)
  const crashes = registry.get(CrashReporter)
  crashes.setUserIdentifier(userName)
  session.own(() => crashes.setUserIdentifier(''))
  // This call only tells the bank that the person is working. Nobody needs its answer.
  session.watcher.tellBank = () =>
    void new AuthRepository()
      .findCategory('SIZE_APPROVAL')
      .catch((error) => Logger.info('SessionWatcher', error))
  startPushMessages(session)
  showWaitingBanners()
  void backgroundSigning().checked()
  // Loads all units, so that searching them needs no request.
  new OrganizationRepository()
    .allOrgs()
    .catch((error) => Logger.error('signIn', 'Handle get Organization error', error))
}
