import { biometricService } from '../../platform/biometrics'
import { accountKey } from '../../platform/Prefs'
import { SessionStore } from '../../state/Session'

export const BiometricLogin = {
  /** True when the signed-in person has shown finger or face. Call it right after a tap: browsers want that. */
  async authenticate() {
    const person = accountKey(SessionStore.current.userName)
    return (await (await biometricService())?.authenticate(person)) ?? false
  },
}
