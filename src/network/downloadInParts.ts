import type { DownloadInfoModel } from './DownloadInfoModel'
import { openPartReader } from './openPartReader'
import type { CipherKey } from './sessionCipher'

/**
 * Fetches the parts of a file, two at a time, and gives the file when all digests agree. `fetchPart` brings one as
 * it was sent: enciphered with the key.
 */
export async function downloadInParts(info: DownloadInfoModel, options: PartsOptions): Promise<Blob> {
  const { fetchPart, key, openReader = openPartReader } = options
  const ending = new AbortController()
  const signal = AbortSignal.any(options.signal ? [options.signal, ending.signal] : [ending.signal])
  const whole = openReader(info, key, signal)
  const contents: Blob[] = []

  const fetchPair = (pair: readonly number[]) =>
    Promise.all(pair.map(async (part) => ({ part, enciphered: await fetchPart(part, signal) })))
  const readers = info.parts.slice(0, 2).map(() => openReader(info, key, signal))
  const readPair = async (pair: Awaited<ReturnType<typeof fetchPair>>) => {
    const parts = await Promise.all(
      readers.flatMap((reader, index) => {
        const fetched = pair[index]
        return fetched ? reader.read(fetched.part, fetched.enciphered) : []
      }),
    )
    for (const { content, bytes } of parts) {
      contents.push(content)
      await whole.add(bytes)
    }
  }

  try {
    // While a pair is read, the next one comes; a third would take too much memory.
    let reading = Promise.resolve()
    for (const pair of pairsOf(info.parts)) {
      const fetched = await fetchPair(pair)
      await reading
      reading = readPair(fetched)
      // Whoever waits for it next hears of a failure.
      reading.catch(() => {})
    }
    await reading
    await whole.finish()
    return new Blob(contents)
  } finally {
    ending.abort()
  }
}

interface PartsOptions {
  fetchPart(part: number, signal: AbortSignal): Promise<Blob>
  readonly key: CipherKey
  readonly signal?: AbortSignal
  /** In a thread of its own unless told. */
  readonly openReader?: typeof openPartReader
}

/** As listed, but within a pair the lower number comes first. */
const pairsOf = (parts: readonly number[]) =>
  Array.from({ length: Math.ceil(parts.length / 2) }, (_, index) =>
    parts.slice(2 * index, 2 * index + 2).sort((one, other) => one - other),
  )
