import { removeVietnameseDiacritics } from '../../../src/models/diacritics'

interface Extras {
  /** A scanned page as JPEG 2000, which every page shows. */
  scan?: { bytes: Uint8Array; width: number; height: number }
  /** Unused bytes that make the file larger. */
  ballast?: Uint8Array
  /** Whether the list of pages contains a page that doesn't exist. */
  lacksPage?: boolean
  /** How many times the list of pages contains the first page. */
  repeats?: number
  /** How many pages the file claims to have. By default the true number. */
  claimed?: number
  /** Whether the file is protected with a password that nobody knows. */
  isLocked?: boolean
}

/**
 * Makes a PDF with A4 pages. Each page is given by its lines, and the first line is as large as fits. The file contains
 * no font, because every device has a suitable one.
 */
export function makePdf(pages: readonly (readonly string[])[], extras: Extras = {}): Buffer {
  const { scan, ballast, lacksPage, repeats = 1, claimed, isLocked } = extras
  const letters = [...new Set(pages.flat().join(''))]
  // A PDF font has only 256 places for letters. So only the letters that this file contains get a place.
  const placeOf = new Map(letters.map((letter, index) => [letter, 32 + index]))
  const write = (text: string) =>
    `<${[...text].map((letter) => (placeOf.get(letter) ?? 32).toString(16)).join('')}>`

  const objects: (string | Uint8Array)[][] = []
  /** Returns the number of the new object. */
  const add = (...content: (string | Uint8Array)[]) => objects.push(content)
  const addStream = (facts: string, content: string | Uint8Array) =>
    add(`<<${facts}/Length ${content.length}>>\nstream\n`, content, '\nendstream')

  const catalogue = add('<</Type/Catalog/Pages 2 0 R>>')
  add('') // replaced by the list of pages, once the pages have numbers
  const font = add(
    `<</Type/Font/Subtype/Type1/BaseFont/Helvetica/FirstChar 32/LastChar ${31 + letters.length}`,
    `/Widths[${letters.map(widthOf).join(' ')}]`,
    `/Encoding<</Type/Encoding/Differences[32${letters.map(glyphOf).join('')}]>>>>`,
  )
  const image =
    scan &&
    addStream(
      `/Type/XObject/Subtype/Image/Width ${scan.width}/Height ${scan.height}/Filter/JPXDecode`,
      scan.bytes,
    )
  if (ballast) addStream('', ballast)

  const numbers = pages.map((lines) => {
    const texts = lines.map(
      (line, index) =>
        `/F ${index ? 11 : Math.min(16, 950 / line.length)} Tf 0 ${index === 1 ? -32 : -18} Td ${write(line)} Tj\n`,
    )
    const drawing = image ? 'q 595 0 0 842 0 0 cm /I Do Q' : `BT 60 790 Td\n${texts.join('')}ET`
    const content = addStream('', drawing)
    const parts = `<</Font<</F ${font} 0 R>>${image ? `/XObject<</I ${image} 0 R>>` : ''}>>`
    return add(`<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources${parts}/Contents ${content} 0 R>>`)
  })
  if (lacksPage) numbers.push(objects.length + 1)
  const [first, ...others] = numbers
  const listed = [...Array(repeats).fill(first), ...others]
  objects[1] = [
    `<</Type/Pages/Count ${claimed ?? listed.length}/Kids[${listed.map((number) => `${number} 0 R`).join(' ')}]>>`,
  ]
  return joined(objects, `/Root ${catalogue} 0 R${isLocked ? lock : ''}`)
}

/** The digests of the password are invented, so no password opens the file. */
const lock = `/Encrypt<</Filter/Standard/V 1/R 2/P -4/O<${'a'.repeat(64)}>/U<${'b'.repeat(64)}>>>/ID[<00><00>]`

function joined(objects: readonly (readonly (string | Uint8Array)[])[], facts: string) {
  const pieces: Buffer[] = [Buffer.from('%PDF-1.7\n')]
  let length = 9
  const places = objects.map((content, index) => {
    const place = length
    const whole = [`${index + 1} 0 obj\n`, ...content, '\nendobj\n'].map((piece) =>
      Buffer.from(piece as string),
    )
    pieces.push(...whole)
    length += whole.reduce((sum, piece) => sum + piece.length, 0)
    return `${place}`.padStart(10, '0')
  })
  const table = places.map((place) => `${place} 00000 n \n`).join('')
  const size = objects.length + 1
  pieces.push(
    Buffer.from(
      `xref\n0 ${size}\n0000000000 65535 f \n${table}trailer\n<</Size ${size}${facts}>>\nstartxref\n${length}\n%%EOF\n`,
    ),
  )
  return Buffer.concat(pieces)
}

const glyphOf = (letter: string) => `/uni${letter.charCodeAt(0).toString(16).toUpperCase().padStart(4, '0')}`

/** The width of a letter, in thousandths of the font size. Accents take no room. */
const widthOf = (letter: string) => widths[removeVietnameseDiacritics(letter).charCodeAt(0) - 32] ?? 556

/** The widths of the characters from " " to "~". */
const widths = [
  278, 278, 355, 556, 556, 889, 667, 191, 333, 333, 389, 584, 278, 333, 278, 278, 556, 556, 556, 556, 556,
  556, 556, 556, 556, 556, 278, 278, 584, 584, 584, 556, 1015, 667, 667, 722, 722, 667, 611, 778, 722, 278,
  500, 667, 556, 833, 722, 778, 667, 778, 722, 667, 611, 722, 667, 944, 667, 667, 611, 278, 278, 278, 469,
  556, 333, 556, 556, 500, 556, 556, 278, 556, 556, 222, 222, 500, 222, 833, 556, 556, 556, 556, 333, 500,
  278, 556, 500, 722, 500, 500, 500, 334, 260, 334, 584,
]
