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
  #room = new Uint8Array(pieceLength)
  #part = new Blob()
  #digest = ''

  constructor(
    private readonly info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>,
    private readonly key: CipherKey,
    private readonly onProgress: (bytes: number) => void,
  ) {}

  /** As the browser's `fetch`, but the content stays here until it is taken. Only a refusal is handed on. */
  async fetch(address: string, init: RequestInit): Promise<PartAnswer> {
    const response = await fetch(address, init)
    const { ok, status, headers, body } = response
    if (ok) await this.#receive(body ?? new Blob().stream())
    return { status, headers: [...headers], refusal: ok ? null : await response.text() }
  }

  async #receive(body: ReadableStream<Uint8Array>) {
    const reader = bodyReader(body)
    const decipherer = new Decipherer(this.key)
    const digest = md5.create()
    const pieces: Blob[] = []
    let waiting = 0
    for (let isEnd = false; !isEnd; ) {
      const { bytes, length } = await reader.next(this.#room, waiting)
      this.#room = bytes
      this.onProgress(length)
      waiting += length
      isEnd = length === 0
      if (waiting < bytes.length && !isEnd) continue
      // Only the end tells which block is the last one.
      const ready = isEnd ? waiting : Math.floor((waiting - 1) / 16) * 16
      const plain = decipherer.decipher(bytes.subarray(0, ready), isEnd)
      digest.update(plain)
      pieces.push(new Blob([plain]))
      bytes.copyWithin(0, ready, waiting)
      waiting -= ready
    }
    this.#part = new Blob(pieces)
    this.#digest = bytesToHex(digest.digest())
  }

  /** What was received. */
  async take(part: number) {
    const digest = this.#digest
    if (this.#part.size === 0 || digest !== this.info.partsMd5Checksum.get(`${part}`)?.toLowerCase()) {
      throw new Error(`Download part ${part} fail md5 local:${digest}`)
    }
    return this.#part
  }

  /** Goes on with the digest of the whole file, which stopped before this part. */
  async join(whole: WholeDigest, part: Blob): Promise<WholeDigest> {
    const digest = goOn(whole)
    const reader = bodyReader(part.stream())
    let room = new Uint8Array(pieceLength)
    for (;;) {
      const { bytes, length } = await reader.next(room, 0)
      if (length === 0) return { ...digest }
      digest.update(bytes.subarray(0, length))
      room = bytes
    }
  }

  async finish(whole: WholeDigest) {
    const { md5Checksum } = this.info
    const digest = bytesToHex(goOn(whole).digest())
    if (digest !== md5Checksum.toLowerCase()) {
      throw new Error(`combine bytes fail md5 server: ${md5Checksum} md5 local:${digest}`)
    }
  }
}

/** The fields of a digest, which can go from thread to thread; none at the start. */
export type WholeDigest = Partial<ReturnType<typeof md5.create>>

const goOn = (whole: WholeDigest) => Object.assign(md5.create(), whole)

export interface PartAnswer {
  readonly status: number
  readonly headers: [name: string, value: string][]
  readonly refusal: string | null
}
