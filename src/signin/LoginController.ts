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

/** The login form. After every failure it is as it was, and the next press tries again. */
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

  /** The password that the device has kept goes out without standing in the form. */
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
    // After a failure nobody is signed in, and nobody is named.
    void registry.get(Analytics).logEvent('login', { username: SessionStore.current.userName, status })
  })

  /** Tells the person why, and gives the word for it in the statistics. */
  #failed(error: unknown) {
    const { code, reason } = error instanceof SignInRefused ? error : { code: '', reason: null }
    const isRejected = reason === null && rejections.includes(code)
    if (isRejected) this.emit({ errorCode: code })
    else if (reason === null || !code) this.notify({ notice: 'error_connect_keycloak' })
    else this.notify({ toast: `${reason || translate('error_unknown')} (${code})` })
    return isRejected ? code : 'timeout'
  }
}

/** Wrong name or password, locked, or not allowed in. */
const rejections = ['100', '401', '403']

async function signInOnDemand(credentials: Credentials) {
  const { signIn } = await orNewVersion(loadSignIn())
  await signIn(credentials, () => orNewVersion(navigation.load('/MainScreen')))
}

/** Where a newer version has taken the code away, nobody gets in before the page has loaded anew. */
const orNewVersion = <Code>(coming: Promise<Code>) =>
  coming.catch(async (error) => {
    if (!(await hasNewVersion())) throw error
    location.reload()
    return new Promise<Code>(() => {})
  })

/** The form shows before this has come. */
export const loadSignIn = () => inTime(import('./signIn'))

export interface LoginState extends Credentials {
  /** Whether the field was empty when the form was sent. */
  readonly userNameMissing: boolean
  readonly passwordMissing: boolean
  /** Why the person was rejected; "" until then, and after the next change. */
  readonly errorCode: string
}

/** Null when there is none to have. */
type AskPassword = (userName: string) => Promise<string | null>

export type LoginOutcome = 'done' | { readonly notice: TextKey } | { readonly toast: string }
