import { Analytics } from '../platform/Analytics'
import { hasNetworkConnection } from '../platform/connectivity'
import { inTime } from '../platform/inTime'
import { Logger } from '../platform/Logger'
import { hasNewVersion } from '../platform/newVersion'
import { Prefs } from '../platform/Prefs'
import { SignInRefused } from '../services/auth/SignInRefused'
import { registry } from '../state/ServiceRegistry'
import { SessionStore } from '../state/Session'
import { StateController } from '../state/StateController'
import { whileBusy } from '../ui_kit/busy/whileBusy'
import { navigation } from '../ui_kit/navigator/NavigationService'
import type { TextKey } from '../ui_kit/texts/keys'
import { translate } from '../ui_kit/texts/LanguageController'
import type { Credentials } from './signIn'

/** The logic of the login form. After a failure the input stays, and people can try again. */
export class LoginController extends StateController<LoginState, LoginOutcome> {
  constructor(
    given: Credentials = { userName: Prefs.getLastAccount(), password: '' },
    private readonly signIn = signInOnDemand,
  ) {
    super({ ...given, userNameMissing: false, passwordMissing: false, errorCode: '' })
  }

  userNameChanged(userName: string) {
    this.emit({ userName, errorCode: '' })
  }

  passwordChanged(password: string) {
    this.emit({ password, errorCode: '' })
  }

  loginSubmitted = () => this.#submit(this.state)

  /** Signs in with the password that the device has stored. It never appears in the form. */
  biometricLoginRequested = this.single(async (_, askPassword: AskPassword) => {
    const { userName } = this.state
    const password = await askPassword(userName)
    if (password) await this.#submit({ userName, password })
  })

  #submit = this.single(async (_, { userName, password }: Credentials) => {
    this.emit({ userNameMissing: !userName, passwordMissing: !password, errorCode: '' })
    if (!userName || !password) return
    if (!hasNetworkConnection()) return this.notify({ notice: 'error_connect_internet' })

    let status = 'success'
    try {
      await whileBusy(() => this.signIn({ userName, password }))
      this.notify('done')
    } catch (error) {
      Logger.info('LoginController', error)
      status = `fail - ${this.#failed(error)}`
    }
    // After a failure nobody is signed in, so the name is empty.
    void registry.get(Analytics).logEvent('login', { username: SessionStore.current.userName, status })
  })

  /** Tells the person why the sign-in has failed, and returns the status for the statistics. */
  #failed(error: unknown) {
    const { code, reason } = error instanceof SignInRefused ? error : { code: '', reason: null }
    const isRejected = reason === null && rejections.includes(code)
    if (isRejected) this.emit({ errorCode: code })
    else if (reason === null || !code) this.notify({ notice: 'error_connect_keycloak' })
    else this.notify({ toast: `${reason || translate('error_unknown')} (${code})` })
    return isRejected ? code : 'timeout'
  }
}

/** The codes for a wrong name or password, a locked account, and a missing permission. */
const rejections = ['100', '401', '403']

async function signInOnDemand(credentials: Credentials) {
  const { signIn } = await orNewVersion(loadSignIn())
  await signIn(credentials, () => orNewVersion(navigation.load('/MainScreen')))
}

/** If a newer version has replaced the code, reloads the page. Otherwise nobody could sign in. */
const orNewVersion = <Code>(coming: Promise<Code>) =>
  coming.catch(async (error) => {
    if (!(await hasNewVersion())) throw error
    location.reload()
    return new Promise<Code>(() => {})
  })

/** Loads the code for signing in. The form doesn't wait for it. */
export const loadSignIn = () => inTime(import('./signIn'))

export interface LoginState extends Credentials {
  /** Whether the field was empty when the button was pressed. */
  readonly userNameMissing: boolean
  readonly passwordMissing: boolean
  /** The code with which the sign-in was rejected. "" before that, and after the next change. */
  readonly errorCode: string
}

/** Returns null if there is no stored password, or the check of finger or face fails. */
type AskPassword = (userName: string) => Promise<string | null>

export type LoginOutcome = 'done' | { readonly notice: TextKey } | { readonly toast: string }
