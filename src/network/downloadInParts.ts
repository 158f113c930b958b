import type { DownloadInfoModel } from './DownloadInfoModel'
import { type OpenReader, openPartReader, type ReaderOptions } from './openPartReader'
import type { RequestOptions } from './request'
import type { CipherKey } from './sessionCipher'

/**
 * Fetches the parts of a file, two at a time, and gives the file when all digests agree. `fetchPart` asks for one, which
 * comes enciphered with the key. It hands the options of the call on to `request`, so another thread receives it:
 *
 *   downloadInParts(info, { key, fetchPart: (part, call) => request(address, { body: `${part}`, ...call }) })
 */
export async function downloadInParts(info: DownloadInfoModel, options: PartsOptions): Promise<Blob> {
  const { key, fetchPart, onProgress = () => {}, openReader = openPartReader } = options
  const ending = new AbortController()
  const signal = AbortSignal.any(options.signal ? [options.signal, ending.signal] : [ending.signal])
  // One for each part of a pair, with the room for its bytes. The first one also checks the file as a whole.
  const seats = info.parts
    .slice(0, 2)
    .map((): Seat => ({ reader: openReader(info, { key, signal, onProgress }) }))
  const contents: Blob[] = []

  const readPart = async (part: number, seat: Seat) => {
    const send: PartCall['send'] = async (address, init) => {
      const { body, ...facts } = await seat.reader.fetch(address, init, seat.room)
      return new Response(body, facts)
    }
    await fetchPart(part, { signal, send })
    return { seat, ...(await seat.reader.read(part)) }
  }

  try {
    for (let start = 0; start < info.parts.length; start += 2) {
      const pair = info.parts.slice(start, start + 2).sort((one, other) => one - other)
      const parts = await Promise.all(pair.map((part, index) => readPart(part, seats[index] as Seat)))
      for (const { seat, content, bytes } of parts) {
        contents.push(content)
        seat.room = await seats[0]?.reader.add(bytes)
      }
    }
    await seats[0]?.reader.finish()
    return new Blob(contents)
  } finally {
    ending.abort()
  }
}

interface PartsOptions extends Partial<Omit<ReaderOptions, 'key'>> {
  readonly key: CipherKey
  fetchPart(part: number, call: PartCall): Promise<unknown>
  /** In a thread of its own unless told. */
  readonly openReader?: typeof openPartReader
}

type PartCall = Required<Pick<RequestOptions, 'signal' | 'send'>>

interface Seat {
  readonly reader: OpenReader
  room?: ArrayBuffer | undefined
}
