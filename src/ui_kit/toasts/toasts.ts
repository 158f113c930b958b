import { afterSeen } from '../../platform/afterSeen'
import { perSession, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** Tells people how something went, even if they have opened another page. An error stays until they tap it away. */
export const showStatusToast = (kind: ToastKind, message: string) =>
  toasts.show({ look: kind, message }, kind === 'error' ? undefined : 2000)

/** Tells people what they have to correct, or what has failed. The toast closes by itself. */
export const showErrorToast = (message: string) => toasts.show({ look: 'warning', message }, 3500)

/** Tells people that something is done, such as a registration. */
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
   * Shows a toast and returns its id. Without a time, it stays until it is closed. The time runs only while the page is
   * visible. A toast with the same message is replaced: if five parts of a page fail together, people are told once.
   */
  show({ position = 'top', ...content }: ToastContent, milliseconds?: number) {
    const session = SessionStore.current
    // After the session has expired, everything fails for that one reason. People are told about it elsewhere.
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

  /** Closes the latest toast, unless it has only just appeared. Then this may be the second tap of a double tap. */
  tappedBeside() {
    const latest = this.#latest
    this.#spared = latest && Date.now() - latest.shownAt < 250 ? latest.id : undefined
    if (!this.#spared) this.close(latest?.id)
  }
  #spared: number | undefined

  /**
   * Closes the toast that `tappedBeside` has spared, because the tap has started something. Another toast will tell the
   * result.
   */
  closeSpared() {
    if (this.#spared) this.close(this.#spared)
    this.#spared = undefined
  }

  /** Leaves out notifications, because they wait for a tap of their own. */
  get #latest() {
    return this.state.toasts.find((toast) => !toast.isLeaving && !toast.onOpen && !toast.notice?.isSteady)
  }

  /** Closes the latest toast by default. */
  close(id = this.#latest?.id) {
    if (!id) return
    this.#timers.get(id)?.()
    this.#timers.delete(id)
    const { toasts } = this.state
    this.emit({ toasts: toasts.map((toast) => (toast.id === id ? { ...toast, isLeaving: true } : toast)) })
    this.after(leavingTime, () => this.emit({ toasts: this.state.toasts.filter((toast) => toast.id !== id) }))
  }

  /** Closes all toasts but notifications. Those tell about something that is waiting, not about a result. */
  closeAll() {
    for (const { id, onOpen } of this.state.toasts) if (!onOpen) this.close(id)
  }
}

export const toasts = new ToastController()

function saysSame(toast: Toast, { look, message, onOpen }: ToastContent) {
  // Notifications with the same text may open different things.
  const isNotification = Boolean(toast.onOpen || onOpen)
  return toast.look === look && toast.message === message && !toast.isLeaving && !isNotification
}

/** How long a toast takes to disappear, in milliseconds, as in ToastView.module.css. */
const leavingTime = 200

type ToastKind = 'normal' | 'success' | 'error'
export type ToastPosition = 'top' | 'bottom'

interface ToastContent {
  readonly look: ToastKind | 'warning' | 'done' | 'notification'
  readonly message: string
  readonly position?: ToastPosition
  /** Set for the toast of a mini-program, which has colours of its own. */
  readonly notice?: ToastNotice
  /** Set for a notification, which opens something when people tap it. */
  readonly title?: string
  onOpen?(): void
}

export interface ToastNotice {
  readonly ground: string
  readonly ink: string
  readonly icon: 'done' | 'wrong'
  /** Whether the toast is as wide as the screen. */
  readonly isGrounded: boolean
  /** Whether taps don't close the toast. */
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
