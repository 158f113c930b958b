import { SessionStore } from '../../state/Session'
import { Countdown } from './Countdown'

/** The one countdown of one-time passwords, whichever screen shows it. It ends with the session. */
export const CountdownTimer = {
  get current() {
    return SessionStore.current.keep(Countdown, () => new Countdown())
  },
}
