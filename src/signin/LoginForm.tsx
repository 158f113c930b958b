import type { FormEvent } from 'react'
import { useController, useControllerState, useNotices } from '../state/hooks'
import { LoadingOverlay } from '../ui_kit/busy/LoadingOverlay'
import { PrimaryButton } from '../ui_kit/buttons/PrimaryButton'
import { showNotice } from '../ui_kit/dialogs/NoticeDialog'
import { PasswordField, UserNameField } from '../ui_kit/fields/SignInFields'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { useTexts } from '../ui_kit/texts/LanguageController'
import { showStatusToast } from '../ui_kit/toasts/toasts'
import { Later, loadLater } from './Later'
import { LoginController, loadSignIn } from './LoginController'
import styles from './LoginForm.module.css'
import type { Credentials } from './signIn'

const BiometricLoginButton = loadLater(
  async () => (await import('./biometrics/BiometricLoginButton')).BiometricLoginButton,
)
const LoginEcardSection = loadLater(async () => (await import('./LoginEcardSection')).LoginEcardSection)

export function LoginForm({ given }: { given?: Credentials }) {
  const t = useTexts()
  const login = useController(() => new LoginController(given))
  const { userName, userNameMissing, password, passwordMissing, errorCode } = useControllerState(login)
  const isBusy = useControllerState(LoadingOverlay).message !== null

  useNotices(login, (outcome) => {
    if (outcome === 'done') void navigation.resetTo('/MainScreen')
    else if ('notice' in outcome) void showNotice(t(outcome.notice))
    else showStatusToast('error', outcome.toast)
  })

  const submit = (event: FormEvent) => {
    event.preventDefault()
    void login.loginSubmitted()
  }

  return (
    <form
      className={styles.form}
      data-busy={isBusy || undefined}
      noValidate
      onFocus={prepare}
      onSubmit={submit}
    >
      <UserNameField value={userName} onChange={(text) => login.userNameChanged(text)} />
      {!userName && userNameMissing && <ErrorLine>{t('toast_valid_login_username')}</ErrorLine>}
      <PasswordField value={password} onChange={(text) => login.passwordChanged(text)} />
      {!password && passwordMissing && <ErrorLine>{t('toast_valid_login_password')}</ErrorLine>}
      {errorCode && <ErrorLine>{`${t('error_unauthorized')} (${errorCode})`}</ErrorLine>}
      <PrimaryButton type="submit">{t('btn_login')}</PrimaryButton>
      <div className={styles.biometrics}>
        <Later>
          <BiometricLoginButton login={login} />
        </Later>
      </div>
      <Later>
        <LoginEcardSection login={login} />
      </Later>
    </form>
  )
}

/** Loads the code for signing in while people type. If that fails, they see an error only after pressing the button. */
const prepare = () => void loadSignIn().catch(() => {})

const ErrorLine = ({ children }: { children: string }) => (
  <p role="alert" className={styles.error}>
    {children}
  </p>
)
