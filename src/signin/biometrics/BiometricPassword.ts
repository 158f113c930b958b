import { biometricService } from '../../platform/biometrics'
import { accountKey, Prefs } from '../../platform/Prefs'
import type { Session } from '../../state/Session'

/** The password that a person has handed to the device's key store, to sign in with finger or face. */
export const BiometricPassword = {
  isKept: async (userName: string) => (await (await biometricService())?.has(accountKey(userName))) ?? false,

  /** The first time the person has to show finger or face, or nothing is kept. */
  async keep({ userName, password }: Session) {
    await (await biometricService())?.write(accountKey(userName), password)
  },

  async forget(userName: string) {
    await (await biometricService())?.delete(accountKey(userName))
  },

  /** Null unless the person has shown finger or face. */
  unlock: async (userName: string) =>
    (await (await biometricService())?.unlock(accountKey(userName))) ?? null,

  /**
   * Follows a changed password. On a device that somebody else has used since, the person has to switch it on
   * again. Comes before the account is remembered as the last one.
   */
  async syncAfterLogin(session: Session) {
    const isSameAccount = accountKey(session.userName) === Prefs.getLastAccount()
    if (!isSameAccount) await BiometricPassword.forget(session.userName)
    else if (await BiometricPassword.isKept(session.userName)) await BiometricPassword.keep(session)
  },
}
