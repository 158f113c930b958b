import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { bodyReader, withRoomFor } from './bodyReader'
import { Decipherer } from './Decipherer'
import type { DownloadInfoModel } from './DownloadInfoModel'
import type { CipherKey } from './sessionCipher'

/**
 * Receives the parts of a file, deciphers them while they come and checks them. The bytes of one part after the other
 * stand in the same `room`: new memory for each would take longer than the cipher.
 */
export class PartReader {
  readonly #whole = md5.create()
  #part = new Uint8Array()
  #digest = ''

  constructor(
    private readonly info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>,
    private readonly key: CipherKey,
    private readonly onProgress: (bytes: number) => void,
  ) {}

  /** As the browser's `fetch`, but what comes stays here. Only a refusal is handed on. */
  async fetch(address: string, init: RequestInit, room = new ArrayBuffer(0)): Promise<FetchedPart> {
    const response = await fetch(address, init)
    const facts = { status: response.status, headers: [...response.headers] }
    if (!response.ok) return { ...facts, body: await response.text() }
    await this.#receive(response, new Uint8Array(room))
    return { ...facts, body: null }
  }

  async read(part: number) {
    const [bytes, digest] = [this.#part, this.#digest]
    if (bytes.length === 0 || digest !== this.info.partsMd5Checksum.get(`${part}`)?.toLowerCase()) {
      throw new Error(`Download part ${part} fail md5 local:${digest}`)
    }
    // The browser keeps it outside the memory of the page.
    return { content: new Blob([bytes]), bytes }
  }

  /** All parts together, one after the other. Gives the room back. */
  async add(bytes: Uint8Array<ArrayBuffer>) {
    this.#whole.update(bytes)
    return bytes.buffer
  }

  async finish() {
    const { md5Checksum } = this.info
    const digest = bytesToHex(this.#whole.digest())
    if (digest !== md5Checksum.toLowerCase()) {
      throw new Error(`combine bytes fail md5 server: ${md5Checksum} md5 local:${digest}`)
    }
  }

  async #receive({ headers, body }: Response, room: Uint8Array<ArrayBuffer>) {
    const decipherer = new Decipherer(this.key)
    const digest = md5.create()
    const reader = bodyReader(body ?? new Blob().stream())
    // A service need not tell how long its answer is. The end needs room, too.
    let bytes = withRoomFor(Number(headers.get('Content-Length')) + 1, room)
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
    this.#part = bytes.subarray(0, decipherer.length)
    this.#digest = bytesToHex(digest.digest())
  }
}

export interface FetchedPart {
  readonly status: number
  readonly headers: [name: string, value: string][]
  readonly body: string | null
}
