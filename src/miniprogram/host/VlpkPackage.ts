/** The files of a mini-program: its main script, scripts that it loads later, pictures. */
export class VlpkPackage {
  private constructor(
    private readonly fileIndexData: Readonly<Record<string, { location: number; length: number }>>,
    private readonly dataRegion: Uint8Array<ArrayBuffer>,
  ) {}

  static async read(bytes: Uint8Array<ArrayBuffer>) {
    if (bytes.length < 8 || !magic.every((byte, place) => bytes[place] === byte)) {
      throw new Error('invalid vlpk data')
    }
    const content = await through(new DecompressionStream('deflate'), [bytes.subarray(4)])
    const length = content.subarray(4, 8).reduce((sum, digit) => sum * 255 + digit, 0)
    if (8 + length > content.length) throw new Error('invalid vlpk data')
    const index = JSON.parse(
      new TextDecoder('utf-8', { fatal: true }).decode(content.subarray(8, 8 + length)),
    )
    if (typeof index !== 'object' || index === null || Array.isArray(index)) {
      throw new Error('invalid vlpk data, fileIndexData not found.')
    }
    return new VlpkPackage(index, content.subarray(8 + length))
  }

  readFile(name: string) {
    if (!Object.hasOwn(this.fileIndexData, name)) return undefined
    const { location, length } = this.fileIndexData[name] as { location: number; length: number }
    if (!Number.isInteger(location) || !Number.isInteger(length)) {
      throw new Error(`invalid vlpk data, no place for ${name}`)
    }
    return this.dataRegion.subarray(location, location + length)
  }

  readText(name: string) {
    const bytes = this.readFile(name)
    return bytes && new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  }
}

export async function writeVlpkPackage(files: ReadonlyMap<string, Uint8Array<ArrayBuffer>>) {
  let location = 0
  const places = [...files].map(([name, { length }]) => {
    const place = { location, length }
    location += length
    return [name, place] as const
  })
  const index = new TextEncoder().encode(JSON.stringify(Object.fromEntries(places)))
  const head = new Uint8Array(8)
  // The length of the index, in four digits of base 255.
  for (let rest = index.length, place = 7; place >= 4; rest = Math.floor(rest / 255), place--) {
    head[place] = rest % 255
  }
  const content = await through(new CompressionStream('deflate'), [head, index, ...files.values()])
  return new Uint8Array([...magic, ...content])
}

const magic = new TextEncoder().encode('vlpk')

const through = async (stream: GenericTransformStream, parts: readonly Uint8Array<ArrayBuffer>[]) =>
  new Uint8Array(await new Response(new Blob([...parts]).stream().pipeThrough(stream)).arrayBuffer())
