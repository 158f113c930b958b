export interface LocalNotification {
  readonly title: string
  readonly text: string
  /** Tells the receiver of the tap what to open. */
  readonly payload: string
}

/**
 * Notifications that the application itself shows. A browser shows none for it: there the application draws
 * them, and none is shown before `init` has told how.
 */
export class LocalNotificationService {
  #display: NotificationDisplay | null = null

  init(display: NotificationDisplay) {
    this.#display = display
  }

  get isAvailable() {
    return this.#display !== null
  }

  /** Gives what takes it away again, and then tells whether it was still there. */
  show(notification: LocalNotification) {
    if (!this.#display) throw new Error('Nothing shows notifications on this device')
    return this.#display.show(notification)
  }

  /** Called with the payload of the notification that the person tapped. */
  onNotificationTapped(payload: string) {
    this.#display?.tapped(payload)
  }
}

interface NotificationDisplay {
  show(notification: LocalNotification): () => boolean
  tapped(payload: string): void
}
