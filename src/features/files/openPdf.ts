import {
  getDocument,
  PDFDataRangeTransport,
  type PDFPageProxy,
  PDFWorker,
} from 'pdfjs-dist/legacy/build/pdf.mjs'
import threadAddress from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?url'
import { startWorker } from '../../platform/threads'
import { LockedFile, type Pages, ReaderMissing } from './pages'
import { fetchReaderPart, type ReaderPart } from './readerPart'

// Download the reader's code while the first file is loading. The browser keeps it for later.
fetch(threadAddress).catch(() => {})

/** Opens a PDF in a worker, which reads only the parts that the drawn pages need. Scripts in the file never run. */
export async function openPdf(content: Blob): Promise<Pages> {
  const { thread, lost } = nextReader ?? startReader()
  nextReader = null
  /**
   * The error if a font or a picture decoder couldn't be loaded. The library doesn't report it, but leaves a gap on the
   * page.
   */
  let missing: unknown
  const fetchPart = (part: ReaderPart) =>
    fetchReaderPart(part).catch((error) => {
      missing = error
      throw error
    })
  const task = getDocument({
    worker: PDFWorker.create({ port: thread }),
    range: new Slices(content),
    rangeChunkSize: 2 ** 18,
    disableAutoFetch: true,
    disableStream: true,
    isEvalSupported: false,
    useWorkerFetch: false,
    // Firefox would draw the missing part of a damaged scan white, like an empty page.
    isImageDecoderSupported: false,
    BinaryDataFactory: class {
      fetch = fetchPart
    },
  })
  const close = () => void task.destroy().finally(() => thread.terminate())
  try {
    const file = await Promise.race([task.promise, lost])
    // In a damaged file, the number of pages may be 0 or negative.
    if (file.numPages < 1 || file.numPages > mostPages) throw new Error(`The file has ${file.numPages} pages`)
    const sizeOf = async (index: number) => {
      const page = await file.getPage(index + 1)
      const { width, height } = page.getViewport({ scale: 1 })
      return { page, width, ratio: width / height }
    }
    // If the first page is damaged, assume A4, because other pages may be readable.
    const { ratio } = await sizeOf(0).catch(() => ({ ratio: Math.SQRT1_2 }))
    return {
      count: file.numPages,
      ratio,
      close() {
        close()
        nextReader ??= startReader()
      },
      async draw(index, width, signal) {
        const { page, ratio, width: naturalWidth } = await sizeOf(index)
        signal.throwIfAborted()
        const canvas = document.createElement('canvas')
        const viewport = page.getViewport({ scale: widthWithin(width, ratio) / naturalWidth })
        canvas.width = viewport.width
        canvas.height = viewport.height
        const drawing = page.render({ canvas, viewport })
        signal.addEventListener('abort', () => drawing.cancel())
        await Promise.race([drawing.promise, lost])
        const isWhole = await hasItsPictures(page)
        page.cleanup()
        if (missing) throw new ReaderMissing('A part of the page is missing', { cause: missing })
        if (!isWhole) throw new Error('A picture of the page is damaged')
        return { element: canvas, ratio, text: textOf(page).catch(() => '') }
      },
    }
  } catch (error) {
    close()
    throw (error as Error).name === 'PasswordException' ? new LockedFile() : error
  }
}

/** Returns the text of the page for screen readers. The library's `getTextContent` doesn't work in Safari. */
async function textOf(page: PDFPageProxy) {
  const reader = page.streamTextContent().getReader()
  let text = ''
  for (;;) {
    const { done, value } = await reader.read()
    if (done) return text
    for (const { str = '', hasEOL } of value.items) text += hasEOL ? `${str}\n` : str
  }
}

/** Browsers can't scroll to the end of a longer file. Even a small file may repeat one page millions of times. */
const mostPages = 10_000

/**
 * Whether all pictures of the page are intact. The library leaves out damaged ones without an error. Pictures that
 * several pages share are in `commonObjs`.
 */
async function hasItsPictures(page: PDFPageProxy) {
  if ([...page.objs].some(isLost)) return false
  const lost = [...page.commonObjs].filter(isLost).map(([name]) => name)
  if (lost.length === 0) return true
  const { argsArray } = await page.getOperatorList()
  return !argsArray.some((values) => lost.includes(values?.[0]))
}

const isLost = ([, content]: readonly unknown[]) => content === null

/** The reader for the next file. It starts when a file closes, because starting takes longer than drawing a page. */
let nextReader: Reader | null = null

interface Reader {
  readonly thread: Worker
  /** Rejects if the reader's code can't be loaded. The library doesn't notice this, and would wait forever. */
  readonly lost: Promise<never>
}

function startReader(): Reader {
  const thread = startWorker(threadAddress)
  const lost = new Promise<never>((_, reject) => {
    thread.onerror = () => {
      reject(new ReaderMissing('Nothing reads this PDF'))
      if (nextReader?.thread === thread) nextReader = null
    }
  })
  lost.catch(() => {})
  return { thread, lost }
}

class Slices extends PDFDataRangeTransport {
  constructor(private readonly content: Blob) {
    super(content.size, null)
  }

  override async requestDataRange(begin: number, end: number) {
    this.onDataRange(begin, new Uint8Array(await this.content.slice(begin, end).arrayBuffer()))
  }
}

/** Limits the width, because phones draw no canvas of more than 16 million pixels. */
const widthWithin = (width: number, ratio: number) => Math.min(width, Math.sqrt(16_000_000 * ratio))
