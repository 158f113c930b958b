import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { bodyReader, withRoomFor } from './bodyReader'
import { Decipherer } from './Decipherer'
import type { DownloadInfoModel } from './DownloadInfoModel'
import type { CipherKey } from './sessionCipher'

/**
 * Receives parts of a file, deciphers them while they come and checks them. One after the other stands in the same
 * room: new memory for each would take longer than the cipher.
 */
export class PartReader {
  #response = new Response()
  #room = new Uint8Array()
  #part = new Uint8Array()
  #digest = ''

  constructor(
    private readonly info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>,
    private readonly key: CipherKey,
    private readonly onProgress: (bytes: number) => void,
  ) {}

  /** As the browser's `fetch`, but the content waits until it is to be received. Only a refusal is handed on. */
  async fetch(address: string, init: RequestInit): Promise<PartAnswer> {
    this.#response = await fetch(address, init)
    const { ok, status, headers } = this.#response
    return { status, headers: [...headers], refusal: ok ? null : await this.#response.text() }
  }

  /** In the place of the part before. */
  async receive() {
    const { headers, body } = this.#response
    const decipherer = new Decipherer(this.key)
    const digest = md5.create()
    const reader = bodyReader(body ?? new Blob().stream())
    // A service need not tell how long its answer is. The end needs room, too.
    let bytes = withRoomFor(Number(headers.get('Content-Length')) + 1, this.#room)
    let received = 0
    for (;;) {
      const next = await reader.next(bytes, received)
      bytes = next.bytes
      if (next.length === 0) break
      received += next.length
      digest.update(decipherer.update(bytes, received))
      this.onProgress(next.length)
    }
    digest.update(decipherer.finish(bytes, received))
    this.#room = bytes
    this.#part = bytes.subarray(0, decipherer.length)
    this.#digest = bytesToHex(digest.digest())
  }

  /** What was received. The browser keeps it outside the memory of the page. */
  async take(part: number) {
    const digest = this.#digest
    if (this.#part.length === 0 || digest !== this.info.partsMd5Checksum.get(`${part}`)?.toLowerCase()) {
      throw new Error(`Download part ${part} fail md5 local:${digest}`)
    }
    return new Blob([this.#part])
  }

  /** Goes on with the digest of the whole file where the reader of the part before stopped. */
  async join(whole: WholeDigest): Promise<WholeDigest> {
    return { ...goOn(whole).update(this.#part) }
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
