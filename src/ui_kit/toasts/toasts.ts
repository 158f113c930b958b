import { afterSeen } from '../../platform/afterSeen'
import { perSession, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** Tells how something went, over whatever the person sees. An error stays until it is tapped away. */
export const showStatusToast = (kind: ToastKind, message: string) =>
  toasts.show({ look: kind, message }, kind === 'error' ? undefined : 2000)

/** What the person has to put right first. */
export const showErrorToast = (message: string) => toasts.show({ look: 'warning', message }, 3500)

/** Something small is done. */
export const showToast = (message: string, position: ToastPosition = 'bottom') =>
  toasts.show({ look: 'done', message, position }, 3500)

/** The messages on the screen, the latest first. */
class ToastController extends StateController<ToastState> {
  #nextId = 1
  readonly #timers = new Map<number, () => void>()

  constructor() {
    super({ toasts: [] })
  }

  readonly #endWithSession = perSession(() => ({ dispose: () => this.closeAll() }))

  /**
   * Gives its id. Without a time it stays until it is closed, and its time runs only while the page can be seen. One that
   * says the same takes its place: five parts of a page that fail together tell it once.
   */
  show({ position = 'top', ...content }: ToastContent, milliseconds?: number) {
    const session = SessionStore.current
    // After the session has expired everything fails for that one reason, which the person is told elsewhere.
    if (session.isExpired && (content.look === 'error' || content.look === 'warning')) return 0
    const { toasts } = this.state
    const same = toasts.find((toast) => saysSame(toast, content))
    const id = same?.id ?? this.#nextId++
    const toast: Toast = { ...content, position, id, shownAt: Date.now(), isLeaving: false }
    this.emit({ toasts: same ? toasts.map((each) => (each === same ? toast : each)) : [toast, ...toasts] })
    const close = () => this.close(id)
    this.#timers.get(id)?.()
    if (milliseconds) this.#timers.set(id, afterSeen(milliseconds, close))
    // The next person must not read what this one was told.
    if (!session.loginScreenShowing) this.#endWithSession()
    return id
  }

  /** Closes the latest. The second tap of a double tap may come when that is still arriving, and is not for it. */
  tappedBeside() {
    const latest = this.#latest
    this.#spared = latest && Date.now() - latest.shownAt < 250 ? latest.id : undefined
    if (!this.#spared) this.close(latest?.id)
  }
  #spared: number | undefined

  /** That tap has begun something, and what comes of it is told anew. */
  closeSpared() {
    if (this.#spared) this.close(this.#spared)
    this.#spared = undefined
  }

  /** A notification waits for a tap of its own. */
  get #latest() {
    return this.state.toasts.find((toast) => !toast.isLeaving && !toast.onOpen && !toast.notice?.isSteady)
  }

  /** The latest unless told. */
  close(id = this.#latest?.id) {
    if (!id) return
    this.#timers.get(id)?.()
    this.#timers.delete(id)
    const { toasts } = this.state
    this.emit({ toasts: toasts.map((toast) => (toast.id === id ? { ...toast, isLeaving: true } : toast)) })
    this.after(leavingTime, () => this.emit({ toasts: this.state.toasts.filter((toast) => toast.id !== id) }))
  }

  /** But for notifications, which tell what waits, and not what came of something. */
  closeAll() {
    for (const { id, onOpen } of this.state.toasts) if (!onOpen) this.close(id)
  }
}

export const toasts = new ToastController()

/** Notifications may read the same and open different things. */
const saysSame = (toast: Toast, { look, message, onOpen }: ToastContent) =>
  toast.look === look && toast.message === message && !toast.isLeaving && !toast.onOpen && !onOpen

/** How long a toast takes to go, in milliseconds, as in ToastView.module.css. */
const leavingTime = 200

type ToastKind = 'normal' | 'success' | 'error'
export type ToastPosition = 'top' | 'bottom'

interface ToastContent {
  readonly look: ToastKind | 'warning' | 'done' | 'notification'
  readonly message: string
  readonly position?: ToastPosition
  /** That of a mini-program has colours of its own. */
  readonly notice?: ToastNotice
  /** Of a notification, which opens something. */
  readonly title?: string
  onOpen?(): void
}

export interface ToastNotice {
  readonly ground: string
  readonly ink: string
  readonly icon: 'done' | 'wrong'
  /** Along the whole edge of the screen. */
  readonly isGrounded: boolean
  /** No tap closes it. */
  readonly isSteady: boolean
}

export interface Toast extends ToastContent {
  readonly position: ToastPosition
  readonly id: number
  readonly shownAt: number
  readonly isLeaving: boolean
}

interface ToastState {
  readonly toasts: readonly Toast[]
}
