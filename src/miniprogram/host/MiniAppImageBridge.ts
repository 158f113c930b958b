import type { MiniAppHost } from './MiniAppHost'

/** The pictures that the script has loaded for drawing. The script has given each picture a number. */
export class MiniAppImageBridge {
  readonly #images = new Map<unknown, ImageBitmap>()

  constructor(private readonly host: MiniAppHost) {
    host.own(() => {
      for (const image of this.#images.values()) image.close()
    })
  }

  imageAt = (target: unknown) => this.#images.get(target)

  async decode(target: number, content: Blob) {
    const image = await createImageBitmap(content)
    if (this.host.ending.aborted) return image.close()
    this.dispose(target)
    this.#images.set(target, image)
    const { width, height } = image
    this.host.postMessage({ type: 'decode_drawable', message: { event: 'onDecode', target, width, height } })
  }

  dispose(target: unknown) {
    this.#images.get(target)?.close()
    this.#images.delete(target)
  }
}
