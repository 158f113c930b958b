import { biometricService } from '../../platform/biometrics'
import { accountKey, Prefs } from '../../platform/Prefs'
import type { Session } from '../../state/Session'

/** The password that the device has stored, for signing in with finger or face. */
export const BiometricPassword = {
  isKept: async (userName: string) => (await (await biometricService())?.has(accountKey(userName))) ?? false,

  /** Stores the password. The first time this asks for finger or face, and stores nothing if the check fails. */
  async keep({ userName, password }: Session) {
    await (await biometricService())?.write(accountKey(userName), password)
  },

  async forget(userName: string) {
    await (await biometricService())?.delete(accountKey(userName))
  },

  /** Asks for finger or face, and returns the password. Null if the check fails. */
  unlock: async (userName: string) =>
    (await (await biometricService())?.unlock(accountKey(userName))) ?? null,

  /**
   * Called after a sign-in. Stores the password again, because it may have changed. If somebody else was the last to
   * sign in on this device, the password is deleted instead, and the person has to switch on biometric sign-in again.
   * Call this before `Prefs.setLastAccount`, which replaces the last account.
   */
  async syncAfterLogin(session: Session) {
    const isSameAccount = accountKey(session.userName) === Prefs.getLastAccount()
    if (!isSameAccount) await BiometricPassword.forget(session.userName)
    else if (await BiometricPassword.isKept(session.userName)) await BiometricPassword.keep(session)
  },
}
