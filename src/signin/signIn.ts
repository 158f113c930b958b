import { Prefs } from '../platform/Prefs'
import { AuthRepository } from '../services/auth/AuthRepository'
import { accountOf } from '../services/auth/account'
import { SessionStore } from '../state/Session'
import { afterSignIn } from './afterSignIn'
import { loadSessionData } from './loadSessionData'

/**
 * Signs a person in and loads everything that later screens need. If any step fails, the session is empty again. The
 * code of the next page loads at the same time. If that fails, the sign-in fails, too, because the person couldn't go
 * on.
 *
 *   await signIn({ userName: 'anna.b', password }, () => navigation.load('/MainScreen'))
 */
export async function signIn({ userName, password }: Credentials, loadNextPage?: () => Promise<unknown>) {
  const account = accountOf(userName)
  const [tokens] = await Promise.all([
    new AuthRepository().login(account, password),
    Prefs.cachedListsCleared(),
  ])
  const session = SessionStore.begin()
  try {
    if (!tokens.accessToken) throw new Error('Server error')
    Object.assign(session, { accountType: account.accountType, userName, password })
    session.setTokens(tokens)
    await Promise.all([loadSessionData(session, account.loginName), loadNextPage?.()])
  } catch (error) {
    if (SessionStore.current === session) SessionStore.begin()
    throw error
  }
  session.loginScreenShowing = false
  session.watcher.restart()
  afterSignIn(session)
}

export interface Credentials {
  readonly userName: string
  readonly password: string
}
