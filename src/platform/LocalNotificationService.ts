export interface LocalNotification {
  readonly title: string
  readonly text: string
  /** Passed on when the person taps the notification. It says what to open. */
  readonly payload: string
}

/**
 * Notifications that the application shows itself. In a browser it has to draw them, so `init` must be called first.
 */
export class LocalNotificationService {
  #display: NotificationDisplay | null = null

  init(display: NotificationDisplay) {
    this.#display = display
  }

  get isAvailable() {
    return this.#display !== null
  }

  /** Returns a function that removes the notification, and tells whether it was still there. */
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
