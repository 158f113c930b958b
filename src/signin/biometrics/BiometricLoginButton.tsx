import type { LoginController } from '../LoginController'
import { askBiometricPassword } from './askBiometricPassword'
import { BiometricOptionTile } from './BiometricOptionTile'

/** Signs in by finger or face. All that a tap needs comes with it: browsers want to be asked right after the tap. */
export const BiometricLoginButton = ({ login }: { login: LoginController }) => (
  <BiometricOptionTile purpose="signIn" onPress={() => login.biometricLoginRequested(askBiometricPassword)} />
)
