import { eventBus } from './EventBus'
import type { Session } from './Session'

/** The person has to sign in again. Several may come for one session. */
export class SessionExpired {}

/** Fires `SessionExpired`, once, when the person has done nothing for as long as the access token lives. */
export class SessionWatcher {
  /** Makes a light call. The bank hears nothing of who types for long, and would end the session. */
  tellBank = () => {}
  /** The last sign of the person. */
  #lastSign: Moment | null = null
  #lastTold: Moment | null = null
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
    // The touch that ends a phone's sleep comes before any timer, and may come too late.
    this.check()
    if (this.#isDone || !this.session.accessToken) return
    this.#lastSign = now()
    this.#lastTold ??= this.#lastSign
    // Often enough for the bank to end the session hardly earlier than this.
    const isOverdue = timeSince(this.#lastTold) >= (this.session.expiresIn * 1000) / 20
    if (isOverdue && this.session.isOpen) {
      this.#lastTold = this.#lastSign
      this.tellBank()
    }
    this.check()
  }

  stop() {
    clearTimeout(this.#timer)
  }

  /** Asks the clocks again and again: timers stand still while a phone sleeps, and very long ones fire at once. */
  check() {
    this.stop()
    if (this.#isDone || !this.#lastSign) return
    const left = this.session.expiresIn * 1000 + 500 - timeSince(this.#lastSign)
    if (left > 0) {
      this.#timer = setTimeout(() => this.check(), Math.min(left, 10_000))
    } else {
      this.#isDone = true
      eventBus.fire(new SessionExpired())
    }
  }
}

/** On two clocks: the first can be set back, the second sleeps with some devices. */
const now = () => ({ date: Date.now(), uptime: performance.now() })

type Moment = ReturnType<typeof now>

const timeSince = ({ date, uptime }: Moment) => Math.max(now().date - date, now().uptime - uptime)
