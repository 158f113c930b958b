import { eventBus } from './EventBus'
import type { Session } from './Session'

/** The person has to sign in again. Several may come for one session. */
export class SessionExpired {}

/** Fires `SessionExpired`, once, when the person has done nothing for as long as the access token lives. */
export class SessionWatcher {
  #deadline = 0
  #isDone = false
  #timer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly session: Session) {
    session.own(() => {
      this.#isDone = true
      this.stop()
    })
  }

  /** After the sign-in, and with each touch and each letter typed. */
  restart() {
    if (this.#isDone || !this.session.accessToken) return
    this.#deadline = Date.now() + 500 + this.session.expiresIn * 1000
    this.#check()
  }

  stop() {
    clearTimeout(this.#timer)
  }

  /** Asks the clock again and again: timers stand still while a phone sleeps, and very long ones fire at once. */
  #check() {
    this.stop()
    const left = this.#deadline - Date.now()
    if (left > 0) {
      this.#timer = setTimeout(() => this.#check(), Math.min(left, 10_000))
    } else {
      this.#isDone = true
      eventBus.fire(new SessionExpired())
    }
  }
}
