import { biometricService } from '../../platform/biometrics'
import { accountKey } from '../../platform/Prefs'
import { SessionStore } from '../../state/Session'

export const BiometricLogin = {
  /**
   * Asks the signed-in person for finger or face, and returns whether they passed. Call this right after a tap:
   * browsers require it.
   */
  async authenticate() {
    const person = accountKey(SessionStore.current.userName)
    return (await (await biometricService())?.authenticate(person)) ?? false
  },
}
