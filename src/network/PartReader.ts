import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { bodyReader } from './bodyReader'
import { Decipherer } from './Decipherer'
import type { DownloadInfoModel } from './DownloadInfoModel'
import type { CipherKey } from './sessionCipher'

const pieceLength = 2 ** 18

/**
 * Receives parts of a file, deciphers them while they come and checks them. One piece after the other stands in the same
 * room: new memory for each would take longer than the cipher. The browser keeps what is done outside the page.
 */
export class PartReader {
  readonly #rooms: Uint8Array<ArrayBuffer>[] = []
  readonly #received = new Map<number, { content: Blob; digest: string }>()
  readonly #whole = md5.create()

  constructor(
    private readonly info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>,
    private readonly key: CipherKey,
    private readonly onProgress: (bytes: number) => void,
  ) {}

  /** As the browser's `fetch`, but the content stays here until it is taken. Only a refusal is handed on. */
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
    let room = this.#freeRoom()
    let waiting = 0
    for (let isEnd = false; !isEnd; ) {
      const { bytes, length } = await reader.next(room, waiting)
      room = bytes
      this.onProgress(length)
      waiting += length
      isEnd = length === 0
      if (waiting < room.length && !isEnd) continue
      // Only the end tells which block is the last one.
      const ready = isEnd ? waiting : Math.floor((waiting - 1) / 16) * 16
      const plain = decipherer.decipher(room.subarray(0, ready), isEnd)
      digest.update(plain)
      pieces.push(new Blob([plain]))
      room.copyWithin(0, ready, waiting)
      waiting -= ready
    }
    this.#rooms.push(room)
    return { content: new Blob(pieces), digest: bytesToHex(digest.digest()) }
  }

  /** What was received. */
  async take(part: number) {
    const { content, digest } = this.#received.get(part) ?? { content: new Blob(), digest: '' }
    this.#received.delete(part)
    if (content.size === 0 || digest !== this.info.partsMd5Checksum.get(`${part}`)?.toLowerCase()) {
      throw new Error(`Download part ${part} fail md5 local:${digest}`)
    }
    return content
  }

  /** Goes on with the digest of the whole file: one part after the other. */
  async join(content: Blob) {
    const reader = bodyReader(content.stream())
    let room = this.#freeRoom()
    for (let isEnd = false; !isEnd; ) {
      const { bytes, length } = await reader.next(room, 0)
      room = bytes
      this.#whole.update(room.subarray(0, length))
      isEnd = length === 0
    }
    this.#rooms.push(room)
  }

  async finish() {
    const { md5Checksum } = this.info
    const digest = bytesToHex(this.#whole.digest())
    if (digest !== md5Checksum.toLowerCase()) {
      throw new Error(`combine bytes fail md5 server: ${md5Checksum} md5 local:${digest}`)
    }
  }

  #freeRoom() {
    return this.#rooms.pop() ?? new Uint8Array(pieceLength)
  }
}

export interface PartAnswer {
  readonly status: number
  readonly headers: [name: string, value: string][]
  readonly refusal: string | null
}
