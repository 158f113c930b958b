import { cbc } from '@noble/ciphers/aes.js'
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js'
import { inTime } from '../platform/inTime'

/**
 * The ciphers and digests that the services use. They also work on plain http, where the browser's own cryptography is
 * not available.
 */
export const CryptoHelper = {
  /** AES-128 in CBC mode. Only the first 16 bytes of the key and the IV count. */
  aesEncryptToHex: (text: string, key: string, iv: string) =>
    bytesToHex(aes(key, iv).encrypt(utf8ToBytes(text))),

  aesDecryptFromHex(hex: string, key: string, iv: string) {
    // Two digits make a byte. A single digit at the end is ignored.
    const bytes = hexToBytes(hex.slice(0, hex.length - (hex.length % 2)))
    return new TextDecoder().decode(CryptoHelper.aesDecryptBytes(bytes, key, iv))
  },

  /** Deciphers the bytes in place. For large files this is faster than the browser's own cipher, which makes copies. */
  aesDecryptBytes: (bytes: Uint8Array<ArrayBuffer>, key: string, iv: string) =>
    aes(key, iv).decrypt(bytes, bytes) as Uint8Array<ArrayBuffer>,

  async md5Hex(bytes: Uint8Array) {
    const { md5 } = await inTime(import('@noble/hashes/legacy.js'))
    return bytesToHex(md5(bytes)).toUpperCase()
  },

  /**
   * Enciphers with the padding of PKCS#1 v1.5, and returns upper-case digits. The key is in DER form, as hexadecimal
   * text.
   */
  async rsaEncryptHex(publicKey: string, text: string) {
    const { rsaEncrypt } = await inTime(import('./rsa'))
    return bytesToHex(rsaEncrypt(hexToBytes(publicKey), utf8ToBytes(text))).toUpperCase()
  },
}

const aes = (key: string, iv: string) => cbc(first16Bytes(key), first16Bytes(iv))

export function first16Bytes(text: string) {
  const bytes = new Uint8Array(16)
  bytes.set(utf8ToBytes(text).subarray(0, 16))
  return bytes
}
