import { SessionStore } from '../../state/Session'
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
export class ToastController extends StateController<ToastState> {
  #nextId = 1

  constructor() {
    super({ toasts: [] })
  }

  /** Gives its id. Without a time it stays until it is closed. */
  show({ position = 'top', ...toast }: ToastContent, milliseconds?: number) {
    const id = this.#nextId++
    this.emit({ toasts: [{ ...toast, position, id, isLeaving: false }, ...this.state.toasts] })
    if (milliseconds) this.after(milliseconds, () => this.close(id))
    // The next person must not read what this one was told.
    const session = SessionStore.current
    if (!session.loginScreenShowing) session.own(() => this.close(id))
    return id
  }

  /** The latest unless told. A notification waits for a tap of its own. */
  close(id = this.state.toasts.find((toast) => !toast.isLeaving && !toast.onOpen)?.id) {
    if (!id) return
    const { toasts } = this.state
    this.emit({ toasts: toasts.map((toast) => (toast.id === id ? { ...toast, isLeaving: true } : toast)) })
    this.after(leavingTime, () => this.emit({ toasts: this.state.toasts.filter((toast) => toast.id !== id) }))
  }
}

export const toasts = new ToastController()

/** How long a toast takes to go, in milliseconds, as in ToastView.module.css. */
const leavingTime = 200

export type ToastKind = 'normal' | 'success' | 'error'
export type ToastPosition = 'top' | 'bottom'

interface ToastContent {
  readonly look: ToastKind | 'warning' | 'done' | 'notification'
  readonly message: string
  readonly position?: ToastPosition
  /** Of a notification, which opens something. */
  readonly title?: string
  onOpen?(): void
}

export interface Toast extends ToastContent {
  readonly position: ToastPosition
  readonly id: number
  readonly isLeaving: boolean
}

export interface ToastState {
  readonly toasts: readonly Toast[]
}
