import { type Camera, openCamera } from '../../platform/camera'
import { StateController } from '../../state/StateController'

/**
 * Uses the camera only while the page is visible. Otherwise other applications couldn't use it, and its light would
 * stay on.
 */
export class CameraController extends StateController<CameraState, 'captureFailed'> {
  #camera: Camera | null = null

  constructor(private readonly open: () => Promise<Camera> = openCamera) {
    super({ stream: null, failure: '', isCapturing: false })
    this.own(() => this.#camera?.close())
  }

  visibilityChanged = this.latest(async (signal, isVisible: boolean) => {
    this.#camera?.close()
    this.#camera = null
    this.emit({ stream: null, failure: '' })
    if (!isVisible) return
    try {
      const camera = await this.open()
      if (signal.aborted) return camera.close()
      this.#camera = camera
      this.emit({ stream: camera.stream })
    } catch (error) {
      if (!signal.aborted) this.emit({ failure: reasonOf(error) })
    }
  })

  /** Ignores further taps until the picture has been handled. */
  captureRequested = this.single(
    async <Picture>(
      _: AbortSignal,
      take: () => Promise<Picture>,
      onCaptured: (picture: Picture) => unknown,
    ) => {
      this.emit({ isCapturing: true })
      try {
        await onCaptured(await take())
      } catch {
        this.notify('captureFailed')
      } finally {
        this.emit({ isCapturing: false })
      }
    },
  )
}

interface CameraState {
  /** Null until the camera has started. */
  readonly stream: MediaStream | null
  /** The reason why the camera couldn't be started. Empty otherwise. */
  readonly failure: string
  readonly isCapturing: boolean
}

const reasonOf = (error: unknown) =>
  error instanceof DOMException ? `${error.name}: ${error.message}` : (error as Error).message
