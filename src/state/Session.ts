import { UserRoles } from '../models/enumerations'
import { int, named, record, required, text } from '../models/record'
import { isVtAssistant, roleKindOf } from '../models/roles'
import { UserInfo } from '../models/UserInfo'
import { UserOrgRoles } from '../models/UserOrgRoles'
import { Logger } from '../platform/Logger'
import { SessionWatcher } from './SessionWatcher'

/**
 * Holds everything that belongs to the signed-in person: the data from sign-in, the controllers and caches that outlive
 * a screen, timers, running calls, local copies of files. All of it ends with the session, so nothing is left for the
 * next person. Only `drafts`, `banners` and `pendingNotification` keep something until the same person signs in again.
 */
export class Session {
  readonly #kept = new Map<unknown, unknown>()
  readonly #ending = new AbortController()
  readonly watcher = new SessionWatcher(this)

  /** "" while nobody is signed in. */
  accountType: AccountType | '' = ''
  /** As the person has typed it, with capitals and spaces. */
  userName = ''
  password = ''

  accessToken = ''
  refreshToken = ''
  /** How long an access token lasts, in seconds. */
  expiresIn = 0
  /** When the access token expires, in milliseconds since 1970. */
  tokenExpiry = -1
  /** The running request for a new access token. Null if there is none. */
  renewal: Promise<void> | null = null

  /** The bank's public key, as hexadecimal text. It enciphers the session key on its way to the bank. */
  serverPublicKey = ''
  sessionKey = ''
  sessionIv = ''

  user = new UserInfo()
  orgRoles = new UserOrgRoles()
  /** The first picture of the person's profile. */
  profileImage: { readonly imageData: string } | null = null

  /**
   * Whether the person may sign by authorisation (category "SIGN_UQ"), whether they belong to the top management
   * (category "TGD"), and whether one of their leaders belongs to it.
   */
  isSignUq = false
  isTgd = false
  hasTgdLeader = false

  /** How many documents may be approved at once; null for any number. */
  approvalBatchSize: number | null = null
  multiSignBatchSize = 30
  unreadTotal = 0

  deviceModel = ''
  miniProgramPackage: Uint8Array | null = null
  /** False after a complete sign-in. */
  loginScreenShowing = true
  /** Whether the person has been told to sign in again. */
  isExpired = false

  get isOpen() {
    return !this.loginScreenShowing && !this.isExpired
  }

  get roleLevel() {
    return roleKindOf(this.user, this.orgRoles)
  }

  get isVtManager() {
    return isVtAssistant(this.user, this.orgRoles)
  }

  get hasAssistants() {
    return this.orgRoles.lstAssistant.length > 0
  }

  get canViewVacationWork() {
    return this.user.hasAnyRole([UserRoles.QLL_VIEW_VACATION_WORK])
  }

  /** Session key and IV, in the form that the services expect. */
  get keyPayload() {
    return `${this.sessionKey}QXAESKEYSPACE${this.sessionIv}`
  }

  /** The token counts as expired 30 seconds early, so that it stays valid during the call. */
  get accessTokenIsValid() {
    return Date.now() + 30_000 < this.tokenExpiry
  }

  setTokens({ accessToken, refreshToken, expiresIn }: TokenReply) {
    this.accessToken = accessToken
    this.refreshToken = refreshToken
    this.expiresIn = expiresIn
    this.setTokenExpiry(expiresIn)
  }

  setTokenExpiry(expiresIn: number) {
    Logger.info('ApiClient', `timeLifeAccessToken -> ${expiresIn}`)
    this.tokenExpiry = Date.now() + expiresIn * 1000
  }

  /** Aborted when the session ends. This cancels every call made with its token. */
  get ending(): AbortSignal {
    return this.#ending.signal
  }

  /** Returns the value for this key. `make` makes it at the first call. */
  keep<Kept>(key: unknown, make: () => Kept): Kept {
    if (!this.#kept.has(key)) {
      const kept = make()
      this.#kept.set(key, kept)
      if (hasDispose(kept)) this.own(() => kept.dispose())
    }
    return this.#kept.get(key) as Kept
  }

  /** Calls `release` when the session ends, or at once if it has ended already. */
  own(release: () => void) {
    if (this.#ending.signal.aborted) release()
    else this.#ending.signal.addEventListener('abort', release, { once: true })
  }

  end() {
    this.#ending.abort()
    this.#kept.clear()
  }
}

export type AccountType = 'member' | 'mic' | 'amc' | 'bank'

/** The reply to a successful sign-in. If one of these keys is missing, the reply is rejected. */
export class TokenReply extends record('TokenReply', {
  accessToken: named('access_token', required(text())),
  expiresIn: named('expires_in', required(int())),
  refreshExpiresIn: named('refresh_expires_in', required(int())),
  refreshToken: named('refresh_token', required(text())),
  tokenType: named('token_type', required(text())),
  sessionState: named('session_state', required(text())),
  scope: required(text()),
}) {}

const hasDispose = (value: unknown): value is { dispose(): void } =>
  typeof value === 'object' && value !== null && 'dispose' in value && typeof value.dispose === 'function'

/**
 * Makes one value for each session, on first use. If it has a `dispose` method, that runs when the session ends.
 *
 *   export const documentList = perSession(() => new DocumentListController())
 *   void documentList().listOpened()
 */
export const perSession =
  <Kept>(make: (session: Session) => Kept) =>
  (session = SessionStore.current) =>
    session.keep(make, () => make(session))

/** Holds the present session, which is empty while nobody is signed in. */
export const SessionStore = {
  current: new Session(),

  /** Ends the present session and starts an empty one: at sign-in, at sign-out, when a sign-in fails. */
  begin(): Session {
    const former = SessionStore.current
    SessionStore.current = new Session()
    former.end()
    return SessionStore.current
  },
}
