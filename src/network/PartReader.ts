import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { CryptoHelper } from './CryptoHelper'
import type { DownloadInfoModel } from './DownloadInfoModel'
import type { CipherKey } from './sessionCipher'

/** Deciphers and checks the parts of a file. Digests in hexadecimal digits may come in either case. */
export class PartReader {
  readonly #whole = md5.create()

  constructor(
    private readonly info: Pick<DownloadInfoModel, 'md5Checksum' | 'partsMd5Checksum'>,
    private readonly key: CipherKey,
  ) {}

  async read(part: number, enciphered: Blob) {
    const received = new Uint8Array(await enciphered.arrayBuffer())
    const bytes = CryptoHelper.aesDecryptBytes(received, ...this.key)
    const digest = bytesToHex(md5(bytes))
    if (bytes.length === 0 || digest !== this.info.partsMd5Checksum.get(`${part}`)?.toLowerCase()) {
      throw new Error(`Download part ${part} fail md5 local:${digest}`)
    }
    // The browser keeps it outside the memory of the page.
    return { content: new Blob([bytes]), bytes }
  }

  /** All parts together, one after the other. */
  async add(bytes: Uint8Array<ArrayBuffer>) {
    this.#whole.update(bytes)
    release(bytes)
  }

  async finish() {
    const { md5Checksum } = this.info
    const digest = bytesToHex(this.#whole.digest())
    if (digest !== md5Checksum.toLowerCase()) {
      throw new Error(`combine bytes fail md5 server: ${md5Checksum} md5 local:${digest}`)
    }
  }
}

/** At once: a browser tidies up late, and the parts of a large file would pile up. What nobody can receive is gone. */
function release({ buffer }: Uint8Array<ArrayBuffer>) {
  const { port1, port2 } = new MessageChannel()
  port2.close()
  port1.postMessage(null, [buffer])
}
