import { StateController } from '../../state/StateController'

/**
 * The application's one busy sign, for calls that the person has to wait for. While it shows nothing below
 * can be reached.
 *
 *   LoadingOverlay.show()
 *   try { await this.documents.send() } finally { LoadingOverlay.hide() }
 */
export class LoadingOverlayController extends StateController<LoadingOverlayState> {
  constructor() {
    super({ message: null })
  }

  show(message = '') {
    this.emit({ message })
  }

  /** Half a second later it is gone, however often it was shown until then. */
  hide() {
    this.after(500, () => this.emit({ message: null }))
  }

  /** At once, before work that may have a busy sign of its own. */
  end() {
    this.emit({ message: null })
  }
}

export const LoadingOverlay = new LoadingOverlayController()

interface LoadingOverlayState {
  /** Null while there is no overlay. */
  readonly message: string | null
}
