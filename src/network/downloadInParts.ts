import { orAborted } from '../platform/orAborted'
import type { DownloadInfoModel } from './DownloadInfoModel'
import { openPartReader, type ReaderOptions } from './openPartReader'
import type { RequestOptions } from './request'
import type { CipherKey } from './sessionCipher'

/**
 * Fetches the parts of a file, two at a time, and returns the file if all digests are right. `fetchPart` requests one
 * part, which comes enciphered with the key. It must pass the options of `call` on to `request`, so that another thread
 * receives the part:
 *
 *   downloadInParts(info, { key, fetchPart: (part, call) => request(address, { body: `${part}`, ...call }) })
 */
export async function downloadInParts(info: DownloadInfoModel, options: PartsOptions): Promise<Blob> {
  const { key, fetchPart, onProgress = () => {}, openReader = openPartReader } = options
  const ending = new AbortController()
  const signal = AbortSignal.any(options.signal ? [options.signal, ending.signal] : [ending.signal])
  const reader = openReader(info, { key, signal, onProgress })
  const contents: Blob[] = []
  /** Resolves when the digest of the whole file includes all parts so far. Meanwhile the next parts are loading. */
  let joined = Promise.resolve()

  const readPart = async (part: number) => {
    const receive = async (address: string, init: RequestInit) => {
      const { refusal, ...facts } = await reader.fetch(part, address, init)
      return new Response(refusal, facts)
    }
    await fetchPart(part, { signal, send: (address, init) => orAborted(receive(address, init), init.signal) })
    return reader.take(part)
  }

  try {
    for (let start = 0; start < info.parts.length; start += 2) {
      const pair = info.parts.slice(start, start + 2).sort((one, other) => one - other)
      for (const content of await Promise.all(pair.map(readPart))) {
        contents.push(content)
        joined = joined.then(() => reader.join(content))
      }
      // `await joined` throws the error. Until then, the browser must not report it as unhandled.
      joined.catch(() => {})
    }
    await joined
    await reader.finish()
    return new Blob(contents)
  } finally {
    ending.abort()
  }
}

interface PartsOptions extends Partial<Omit<ReaderOptions, 'key'>> {
  readonly key: CipherKey
  fetchPart(part: number, call: PartCall): Promise<unknown>
  /** Opens the reader of the parts, by default in a thread of its own. */
  readonly openReader?: typeof openPartReader
}

type PartCall = Required<Pick<RequestOptions, 'signal' | 'send'>>
