import { crc32, deflateSync } from 'node:zlib'

const size = 96

/** A person's picture as a data URI: head and shoulders, in colours of the person's own. */
export function portrait(personId: number) {
  const hue = (personId * 47) % 360
  const [ground, clothes, skin] = [colour(hue, 0.82), colour(hue + 180, 0.42), colour(28, 0.7)]
  const rows = Array.from({ length: size }, (_, y) => {
    const row = Array.from({ length: size }, (_, x) => {
      if (Math.hypot(x - 48, (y - 38) * 0.9) < 17) return skin
      return Math.hypot((x - 48) * 0.8, y - 92) < 32 ? clothes : ground
    })
    // Each row begins with the number of its filter: none.
    return [0, ...row.flat()]
  })
  const header = Buffer.from([0, 0, 0, size, 0, 0, 0, size, 8, 2, 0, 0, 0])
  const png = Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.from(rows.flat()))),
    chunk('IEND', Buffer.alloc(0)),
  ])
  return `data:image/png;base64,${png.toString('base64')}`
}

function chunk(type: string, content: Buffer) {
  const body = Buffer.concat([Buffer.from(type), content])
  const [length, checksum] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(content.length)
  checksum.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, checksum])
}

/** Red, green and blue of a hue in degrees, all equally soft. */
const colour = (hue: number, lightness: number) =>
  [0, 120, 240].map((turn) => {
    const wave = Math.cos(((hue - turn) * Math.PI) / 180)
    return Math.round(255 * Math.min(1, Math.max(0, lightness + 0.14 * wave)))
  })
