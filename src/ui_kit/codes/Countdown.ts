import { StateController } from '../../state/StateController'

/**
 * The seconds up to a moment, and the notice "ended" when it has come. It reads the clock, so a device that
 * slept doesn't make it longer.
 *
 *   const countdown = useController(() => new Countdown(), (countdown) => countdown.start(180))
 */
export class Countdown extends StateController<{ readonly secondsLeft: number }, 'ended'> {
  #stopWaiting = () => {}

  constructor() {
    super({ secondsLeft: 0 })
  }

  /** Begins anew where it runs already. */
  start(seconds: number) {
    this.stop()
    this.#tick(Date.now() + seconds * 1000)
  }

  /** The seconds stay as they are. */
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
