export interface LocalNotification {
  readonly title: string
  readonly text: string
  /** Says what to open when the person taps the notification. */
  readonly payload: string
}

/** Shows notifications inside the application. Call `init` first, with an object that draws them. */
export class LocalNotificationService {
  #display: NotificationDisplay | null = null

  init(display: NotificationDisplay) {
    this.#display = display
  }

  get isAvailable() {
    return this.#display !== null
  }

  /**
   * Shows a notification. Returns a function that removes it. That function returns false if the notification was
   * already gone.
   */
  show(notification: LocalNotification) {
    if (!this.#display) throw new Error('Nothing shows notifications on this device')
    return this.#display.show(notification)
  }

  onNotificationTapped(payload: string) {
    this.#display?.tapped(payload)
  }
}

interface NotificationDisplay {
  show(notification: LocalNotification): () => boolean
  tapped(payload: string): void
}
