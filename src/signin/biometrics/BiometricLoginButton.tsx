import type { LoginController } from '../LoginController'
import { askBiometricPassword } from './askBiometricPassword'
import { BiometricOptionTile } from './BiometricOptionTile'

/**
 * Signs in by finger or face. The code for it is loaded together with the button, because browsers allow the check only
 * right after the tap.
 */
export const BiometricLoginButton = ({ login }: { login: LoginController }) => (
  <BiometricOptionTile purpose="signIn" onPress={() => login.biometricLoginRequested(askBiometricPassword)} />
)
