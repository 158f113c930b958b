import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { bodyReader } from './bodyReader'
import { Decipherer } from './Decipherer'
import type { DownloadInfoModel } from './DownloadInfoModel'
import type { CipherKey } from './sessionCipher'

const pieceLength = 2 ** 18

/**
 * Receives the parts of a file, deciphers them on arrival and checks them. Buffers are used again and again, because
 * allocating one for each piece would take longer than deciphering. The results are blobs, which the browser stores
 * outside the page's memory.
 */
export class PartReader {
  readonly #buffers: Uint8Array<ArrayBuffer>[] = []
  readonly #received = new Map<number, { content: Blob; digest: string }>()
  readonly #whole = md5.create()

  constructor(
    private readonly info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>,
    private readonly key: CipherKey,
    private readonly onProgress: (bytes: number) => void,
  ) {}

  /**
   * Like the browser's `fetch`, but the content stays here until `take` is called. Only an error answer is returned as
   * text.
   */
  async fetch(part: number, address: string, init: RequestInit): Promise<PartAnswer> {
    const response = await fetch(address, init)
    const { ok, status, headers, body } = response
    if (ok) this.#received.set(part, await this.#receive(body ?? new Blob().stream()))
    return { status, headers: [...headers], refusal: ok ? null : await response.text() }
  }

  async #receive(body: ReadableStream<Uint8Array>) {
    const reader = bodyReader(body)
    const decipherer = new Decipherer(this.key)
    const digest = md5.create()
    const pieces: Blob[] = []
    let buffer = this.#freeBuffer()
    let waiting = 0
    for (let isEnd = false; !isEnd; ) {
      const { bytes, length } = await reader.next(buffer, waiting)
      buffer = bytes
      this.onProgress(length)
      waiting += length
      isEnd = length === 0
      if (waiting < buffer.length && !isEnd) continue
      // Keep the last block back until it is clear whether more follows, because the last block of a file has padding.
      const ready = isEnd ? waiting : Math.floor((waiting - 1) / 16) * 16
      const plain = decipherer.decipher(buffer.subarray(0, ready), isEnd)
      digest.update(plain)
      pieces.push(new Blob([plain]))
      buffer.copyWithin(0, ready, waiting)
      waiting -= ready
    }
    this.#buffers.push(buffer)
    return { content: new Blob(pieces), digest: bytesToHex(digest.digest()) }
  }

  async take(part: number) {
    const { content, digest } = this.#received.get(part) ?? { content: new Blob(), digest: '' }
    this.#received.delete(part)
    if (content.size === 0 || digest !== this.info.partsMd5Checksum.get(`${part}`)?.toLowerCase()) {
      throw new Error(`Download part ${part} fail md5 local:${digest}`)
    }
    return content
  }

  /** Adds a part to the digest of the whole file. The parts must come in order. */
  async join(content: Blob) {
    const reader = bodyReader(content.stream())
    let buffer = this.#freeBuffer()
    for (let isEnd = false; !isEnd; ) {
      const { bytes, length } = await reader.next(buffer, 0)
      buffer = bytes
      this.#whole.update(buffer.subarray(0, length))
      isEnd = length === 0
    }
    this.#buffers.push(buffer)
  }

  async finish() {
    const { md5Checksum } = this.info
    const digest = bytesToHex(this.#whole.digest())
    if (digest !== md5Checksum.toLowerCase()) {
      throw new Error(`combine bytes fail md5 server: ${md5Checksum} md5 local:${digest}`)
    }
  }

  #freeBuffer() {
    return this.#buffers.pop() ?? new Uint8Array(pieceLength)
  }
}

export interface PartAnswer {
  readonly status: number
  readonly headers: [name: string, value: string][]
  readonly refusal: string | null
}
