import { StateController } from '../../state/StateController'

/**
 * Counts the seconds until a moment, and then sends the notice "ended". Reads the clock, so that it doesn't take longer
 * if the device sleeps.
 *
 *   const countdown = useController(() => new Countdown(), (countdown) => countdown.start(180))
 */
export class Countdown extends StateController<{ readonly secondsLeft: number }, 'ended'> {
  #stopWaiting = () => {}

  constructor() {
    super({ secondsLeft: 0 })
  }

  /** Starts again if the countdown is running already. */
  start(seconds: number) {
    this.stop()
    this.#tick(Date.now() + seconds * 1000)
  }

  /** Stops the countdown. `secondsLeft` keeps its value. */
  stop() {
    this.#stopWaiting()
  }

  #tick(end: number) {
    const left = Math.max(0, end - Date.now())
    this.emit({ secondsLeft: Math.ceil(left / 1000) })
    if (left > 0) this.#stopWaiting = this.after(left % 1000 || 1000, () => this.#tick(end))
    else this.notify('ended')
  }
}
