import { getDocument, PDFDataRangeTransport, PDFWorker, version } from 'pdfjs-dist/legacy/build/pdf.mjs'
import type { Pages } from './pages'

/** Reads of a file only what its pages need. Scripts in it are never run. */
export async function openPdf(content: Blob): Promise<Pages> {
  const folder = new URL(`assets/pdf-${version}/`, document.baseURI).href
  // Left to itself, the library opens nothing more once the code of its worker didn't come.
  const thread = new Worker(`${folder}worker.js`, { type: 'module' })
  const lost = new Promise<never>((_, reject) => {
    thread.onerror = () => reject(new Error('Nothing reads this PDF'))
  })
  const task = getDocument({
    worker: PDFWorker.create({ port: thread }),
    range: new Slices(content),
    rangeChunkSize: 2 ** 18,
    disableAutoFetch: true,
    disableStream: true,
    isEvalSupported: false,
    wasmUrl: `${folder}wasm/`,
    standardFontDataUrl: `${folder}standard_fonts/`,
    cMapUrl: `${folder}cmaps/`,
    iccUrl: `${folder}iccs/`,
  })
  const close = () => void task.destroy().finally(() => thread.terminate())
  try {
    const file = await Promise.race([task.promise, lost])
    const sizeOf = async (index: number) => {
      const page = await file.getPage(index + 1)
      const { width, height } = page.getViewport({ scale: 1 })
      return { page, width, ratio: width / height }
    }
    const { ratio } = await sizeOf(0)
    return {
      count: file.numPages,
      ratio,
      close,
      async draw(index, width, signal) {
        const { page, ratio, width: naturalWidth } = await sizeOf(index)
        signal.throwIfAborted()
        const canvas = document.createElement('canvas')
        const viewport = page.getViewport({ scale: widthWithin(width, ratio) / naturalWidth })
        canvas.width = viewport.width
        canvas.height = viewport.height
        const drawing = page.render({ canvas, viewport })
        signal.addEventListener('abort', () => drawing.cancel())
        await drawing.promise
        page.cleanup()
        return { element: canvas, ratio }
      },
    }
  } catch (error) {
    close()
    throw error
  }
}

class Slices extends PDFDataRangeTransport {
  constructor(private readonly content: Blob) {
    super(content.size, null)
  }

  override async requestDataRange(begin: number, end: number) {
    this.onDataRange(begin, new Uint8Array(await this.content.slice(begin, end).arrayBuffer()))
  }
}

/** Phones draw no canvas above 16 million pixels. */
const widthWithin = (width: number, ratio: number) => Math.min(width, Math.sqrt(16_000_000 * ratio))
