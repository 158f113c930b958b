import { StateController } from '../../state/StateController'

/** The busy sign, which `whileBusy` shows. While it is visible, nothing below it can be tapped. */
class LoadingOverlayController extends StateController<LoadingOverlayState> {
  #running = 0
  /** The element that had the focus when the sign appeared. */
  interrupted: Element | null = null

  constructor() {
    super({ message: null })
  }

  /** Whether the person waits for a call. */
  get isBusy() {
    return this.#running > 0
  }

  /** Shows the sign. Without a `message`, a call inside another one keeps the message of the outer call. */
  begin(message: string) {
    const words = this.isBusy ? message || this.state.message : message
    this.#running++
    this.emit({ message: words })
  }

  /** Hides the sign a moment later, unless the next call has begun. So the sign doesn't flicker between two calls. */
  end() {
    this.#running--
    this.after(100, () => this.isBusy || this.emit({ message: null }))
  }

  /** Waits until all calls have ended. */
  async ended() {
    while (this.isBusy) {
      await new Promise<void>((resolve) => {
        const unfollow = this.subscribe(() => {
          unfollow()
          resolve()
        })
      })
    }
  }
}

export const LoadingOverlay = new LoadingOverlayController()

interface LoadingOverlayState {
  /** Null while there is no overlay. */
  readonly message: string | null
}
