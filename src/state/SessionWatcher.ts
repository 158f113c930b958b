import { eventBus } from './EventBus'
import type { Session } from './Session'

/** Event: the person has to sign in again. It may fire several times for one session. */
export class SessionExpired {}

/** Fires `SessionExpired` once, when the person has done nothing for as long as an access token lasts. */
export class SessionWatcher {
  /**
   * Makes a small call to the bank. Without calls the bank would end the session of a person who types for a long time.
   * Set by `afterSignIn`.
   */
  tellBank = () => {}
  #lastActivity: Moment | null = null
  #lastTold: Moment | null = null
  #isDone = false
  #timer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly session: Session) {
    session.own(() => {
      this.#isDone = true
      this.stop()
    })
  }

  /** Called after the sign-in, and for each touch and each typed letter. */
  restart() {
    // When a phone wakes up, the first touch comes before any timer. The session may have expired by then.
    this.check()
    if (this.#isDone || !this.session.accessToken) return
    this.#lastActivity = now()
    this.#lastTold ??= this.#lastActivity
    // The bank counts from the last call. With 20 calls in the lifetime of a token, the bank ends the session only a
    // little earlier than this watcher.
    const isOverdue = timeSince(this.#lastTold) >= (this.session.expiresIn * 1000) / 20
    if (isOverdue && this.session.isOpen) {
      this.#lastTold = this.#lastActivity
      this.tellBank()
    }
    this.check()
  }

  stop() {
    clearTimeout(this.#timer)
  }

  /**
   * Fires `SessionExpired` if the time is over, or checks again within ten seconds. A single long timer would be late
   * after a phone has slept, and browsers fire a timer of more than 24 days immediately.
   */
  check() {
    this.stop()
    if (this.#isDone || !this.#lastActivity) return
    const left = this.session.expiresIn * 1000 + 500 - timeSince(this.#lastActivity)
    if (left > 0) {
      this.#timer = setTimeout(() => this.check(), Math.min(left, 10_000))
    } else {
      this.#isDone = true
      eventBus.fire(new SessionExpired())
    }
  }
}

/**
 * The time on two clocks, because people can set the date back, and `performance.now` stops while some devices sleep.
 */
const now = () => ({ date: Date.now(), uptime: performance.now() })

type Moment = ReturnType<typeof now>

const timeSince = ({ date, uptime }: Moment) => Math.max(now().date - date, now().uptime - uptime)
