import { StateController } from '../../state/StateController'

/** The application's one busy sign, which `whileBusy` shows. While it is there nothing below can be reached. */
class LoadingOverlayController extends StateController<LoadingOverlayState> {
  #running = 0
  /** What the person was at. The sign takes the focus from the page as long as it is there. */
  interrupted: Element | null = null

  constructor() {
    super({ message: null })
  }

  /** Whether a call runs that the person waits for. */
  get isBusy() {
    return this.#running > 0
  }

  /** A call that is a part of another one leaves its words. */
  begin(message: string) {
    const words = this.isBusy ? message || this.state.message : message
    this.#running++
    this.emit({ message: words })
  }

  /** A moment later the sign is gone, unless the next call has begun: so it doesn't flicker between two. */
  end() {
    this.#running--
    this.after(100, () => this.isBusy || this.emit({ message: null }))
  }

  /** Waits until none runs any more. */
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
