import { type Camera, openCamera } from '../../platform/camera'
import { StateController } from '../../state/StateController'

/** Holds the camera while the page is seen. Others may need it meanwhile, and its light must not stay on. */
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

  /** A second tap takes no second picture, also while the first one is being dealt with. */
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
  /** Why there is none; "" while there is nothing to say. */
  readonly failure: string
  /** Until the picture has been dealt with. */
  readonly isCapturing: boolean
}

const reasonOf = (error: unknown) =>
  error instanceof DOMException ? `${error.name}: ${error.message}` : (error as Error).message
