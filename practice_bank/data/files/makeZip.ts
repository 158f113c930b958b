import { crc32 } from 'node:zlib'

/** Makes an uncompressed archive of text files. Word and Excel files are such archives, too. */
export function makeZip(files: Readonly<Record<string, string>>): Buffer {
  const contents: Buffer[] = []
  const directory: Buffer[] = []
  let place = 0
  for (const [path, text] of Object.entries(files)) {
    const [name, content] = [Buffer.from(path), Buffer.from(text)]
    const facts = numbers(
      [2, 20],
      [2, 0x800],
      [2, 0],
      [4, 0x58210000],
      [4, crc32(content)],
      [4, content.length],
    )
    const sizes = numbers([4, content.length], [2, name.length], [2, 0])
    const entry = Buffer.concat([Buffer.from('PK\x03\x04'), facts, sizes, name, content])
    contents.push(entry)
    const rest = numbers([2, 0], [2, 0], [2, 0], [4, 0], [4, place])
    directory.push(Buffer.from('PK\x01\x02'), numbers([2, 20]), facts, sizes, rest, name)
    place += entry.length
  }
  const index = Buffer.concat(directory)
  const count = contents.length
  const end = numbers([2, 0], [2, 0], [2, count], [2, count], [4, index.length], [4, place], [2, 0])
  return Buffer.concat([...contents, index, Buffer.from('PK\x05\x06'), end])
}

/** Writes numbers, each with its length in bytes, the lowest byte first. */
function numbers(...values: readonly (readonly [length: 2 | 4, value: number])[]) {
  return Buffer.concat(
    values.map(([length, value]) => {
      const bytes = Buffer.alloc(length)
      bytes.writeUIntLE(value, 0, length)
      return bytes
    }),
  )
}

const head = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>'
const office = 'http://schemas.openxmlformats.org'
const part = (path: string, type: string) =>
  `<Override PartName="/${path}" ContentType="application/vnd.openxmlformats-officedocument.${type}.main+xml"/>`
const typesOf = (...parts: string[]) =>
  `${head}<Types xmlns="${office}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Default Extension="xml" ContentType="application/xml"/>${parts.join('')}</Types>`
const relationTo = (target: string, type: string) =>
  `${head}<Relationships xmlns="${office}/package/2006/relationships"><Relationship Id="r1" Type="${office}/officeDocument/2006/relationships/${type}" Target="${target}"/></Relationships>`

export const makeDocx = (lines: readonly string[]) =>
  makeZip({
    '[Content_Types].xml': typesOf(part('word/document.xml', 'wordprocessingml.document')),
    '_rels/.rels': relationTo('word/document.xml', 'officeDocument'),
    'word/document.xml': `${head}<w:document xmlns:w="${office}/wordprocessingml/2006/main"><w:body>${lines
      .map((line) => `<w:p><w:r><w:t>${line}</w:t></w:r></w:p>`)
      .join('')}</w:body></w:document>`,
  })

export const makeXlsx = (lines: readonly string[]) =>
  makeZip({
    '[Content_Types].xml': typesOf(
      part('xl/workbook.xml', 'spreadsheetml.sheet'),
      part('xl/sheet.xml', 'spreadsheetml.worksheet').replace('.main+', '+'),
    ),
    '_rels/.rels': relationTo('xl/workbook.xml', 'officeDocument'),
    'xl/workbook.xml': `${head}<workbook xmlns="${office}/spreadsheetml/2006/main" xmlns:r="${office}/officeDocument/2006/relationships"><sheets><sheet name="1" sheetId="1" r:id="r1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relationTo('sheet.xml', 'worksheet'),
    'xl/sheet.xml': `${head}<worksheet xmlns="${office}/spreadsheetml/2006/main"><sheetData>${lines
      .map((line) => `<row><c t="inlineStr"><is><t>${line}</t></is></c></row>`)
      .join('')}</sheetData></worksheet>`,
  })
