import { UserRoles } from '../models/enumerations'
import { int, named, record, required, text } from '../models/record'
import { isVtAssistant, roleKindOf } from '../models/roles'
import { UserInfo } from '../models/UserInfo'
import { UserOrgRoles } from '../models/UserOrgRoles'
import { Logger } from '../platform/Logger'
import { SessionWatcher } from './SessionWatcher'

/**
 * Everything that belongs to the signed-in person hangs here: what sign-in filled in, the controllers and
 * caches that outlive a screen, timers, running calls, local copies of files. Ending the session ends all of
 * it, so nothing is left for the next person. Three modules keep something beside it, until its person signs in again:
 * `drafts`, `banners` and `pendingNotification`.
 */
export class Session {
  readonly #kept = new Map<unknown, unknown>()
  readonly #ending = new AbortController()
  readonly watcher = new SessionWatcher(this)

  /** "" while nobody is signed in. */
  accountType: AccountType | '' = ''
  /** As it was typed. */
  userName = ''
  password = ''

  accessToken = ''
  refreshToken = ''
  /** Seconds that an access token lives. */
  expiresIn = 0
  /** Milliseconds since 1970. */
  tokenExpiry = -1
  /** Runs while calls wait for a new access token. */
  renewal: Promise<void> | null = null

  /** Hexadecimal text of the key under which the session key is handed over. */
  serverPublicKey = ''
  sessionKey = ''
  sessionIv = ''

  user = new UserInfo()
  orgRoles = new UserOrgRoles()
  /** The first picture of the person's profile. */
  profileImage: { readonly imageData: string } | null = null

  /** Whether the person is in the lists "SIGN_UQ" and "TGD", and whether one of their leaders is in "TGD". */
  isSignUq = false
  isTgd = false
  hasTgdLeader = false

  /** How many documents may be approved at once; null for any number. */
  approvalBatchSize: number | null = null
  multiSignBatchSize = 30
  unreadTotal = 0

  deviceModel = ''
  miniProgramPackage: Uint8Array | null = null
  /** Lowered by a complete sign-in. */
  loginScreenShowing = true
  /** The person has been told to sign in again. */
  isExpired = false

  /** Somebody is signed in, and may go on. */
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

  /** Session key and IV, as the services take them. */
  get keyPayload() {
    return `${this.sessionKey}QXAESKEYSPACE${this.sessionIv}`
  }

  /** A token counts as ended 30 seconds early, so that it lasts for the call. */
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

  /** Aborted when the session ends. Every call made with its token follows it. */
  get ending(): AbortSignal {
    return this.#ending.signal
  }

  /** For `perSession`. */
  keep<Kept>(key: unknown, make: () => Kept): Kept {
    if (!this.#kept.has(key)) {
      const kept = make()
      this.#kept.set(key, kept)
      if (hasDispose(kept)) this.own(() => kept.dispose())
    }
    return this.#kept.get(key) as Kept
  }

  /** Released when the session ends; at once when it has ended already. */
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

/** What a successful sign-in answers. A reply that lacks a key is none. */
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
 * Something of which every session has one, made on first use. With a `dispose` it is disposed with the session.
 *
 *   export const documentList = perSession(() => new DocumentListController())
 *   void documentList().listOpened()
 */
export const perSession =
  <Kept>(make: (session: Session) => Kept) =>
  (session = SessionStore.current) =>
    session.keep(make, () => make(session))

/** The session of this moment. It is empty while nobody is signed in. */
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
