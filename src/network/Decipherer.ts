import { cbc } from '@noble/ciphers/aes.js'
import { first16Bytes } from './CryptoHelper'
import type { CipherKey } from './sessionCipher'

/** Deciphers a file piece by piece. */
export class Decipherer {
  readonly #key: Uint8Array
  #former: Uint8Array

  constructor([key, iv]: CipherKey) {
    this.#key = first16Bytes(key)
    this.#former = first16Bytes(iv)
  }

  /** Deciphers blocks of 16 bytes in place. At the end of the file, the padding is removed from the last block. */
  decipher(blocks: Uint8Array<ArrayBuffer>, isEnd: boolean) {
    const last = blocks.slice(-16)
    const plain = cbc(this.#key, this.#former, { disablePadding: !isEnd }).decrypt(blocks, blocks)
    this.#former = last
    return plain as Uint8Array<ArrayBuffer>
  }
}
