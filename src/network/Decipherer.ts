import { cbc } from '@noble/ciphers/aes.js'
import { first16Bytes } from './CryptoHelper'
import type { CipherKey } from './sessionCipher'

/** Deciphers a file in place while it comes: `bytes` holds all of it, of which more and more is there. */
export class Decipherer {
  readonly #key: Uint8Array
  #former: Uint8Array
  /** So far the bytes are plain. */
  length = 0

  constructor([key, iv]: CipherKey) {
    this.#key = first16Bytes(key)
    this.#former = first16Bytes(iv)
  }

  /** Gives what has become plain. The last block waits for the end, since it tells where the file ends. */
  update(bytes: Uint8Array<ArrayBuffer>, received: number) {
    const end = Math.floor((received - 1) / 16) * 16
    return end > this.length ? this.#decipher(bytes.subarray(this.length, end), false) : bytes.subarray(0, 0)
  }

  finish(bytes: Uint8Array<ArrayBuffer>, received: number) {
    return this.#decipher(bytes.subarray(this.length, received), true)
  }

  #decipher(blocks: Uint8Array<ArrayBuffer>, isEnd: boolean) {
    const last = blocks.slice(-16)
    const plain = cbc(this.#key, this.#former, { disablePadding: !isEnd }).decrypt(blocks, blocks)
    this.#former = last
    this.length += plain.length
    return plain
  }
}
