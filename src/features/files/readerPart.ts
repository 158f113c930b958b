import { patience } from '../../platform/inTime'

/** Parts that a PDF may need but doesn't contain: fonts, tables of characters, and decoders for scanned pictures. */
const addresses = import.meta.glob<string>(
  [
    '/node_modules/pdfjs-dist/{cmaps,standard_fonts}/*.{bcmap,pfb,ttf}',
    '/node_modules/pdfjs-dist/wasm/{jbig2,openjpeg}.wasm',
  ],
  { query: '?url&no-inline', import: 'default', eager: true },
)

/** The folder for each `kind` of part. */
const folders: Readonly<Record<string, string>> = {
  cMapUrl: 'cmaps',
  standardFontDataUrl: 'standard_fonts',
  wasmUrl: 'wasm',
}

export interface ReaderPart {
  readonly kind: string
  readonly filename: string
}

export async function fetchReaderPart({ kind, filename }: ReaderPart) {
  const address = `${addresses[`/node_modules/pdfjs-dist/${folders[kind]}/${filename}`]}`
  const response = await fetch(address, { signal: AbortSignal.timeout(patience) })
  if (!response.ok) throw new Error(`${filename}: status ${response.status}`)
  return new Uint8Array(await response.arrayBuffer())
}
