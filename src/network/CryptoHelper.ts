import { cbc } from '@noble/ciphers/aes.js'
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js'
import { inTime } from '../platform/inTime'

/**
 * The ciphers and digests that the services agree on, byte for byte. They also work on plain http, where a
 * browser's own cryptography is switched off.
 */
export const CryptoHelper = {
  /** AES-128 in CBC mode. Of the key and IV texts only the first 16 bytes count. */
  aesEncryptToHex: (text: string, key: string, iv: string) =>
    bytesToHex(aes(key, iv).encrypt(utf8ToBytes(text))),

  aesDecryptFromHex(hex: string, key: string, iv: string) {
    // Half a byte at the end counts for nothing.
    const bytes = hexToBytes(hex.slice(0, hex.length - (hex.length % 2)))
    return new TextDecoder().decode(CryptoHelper.aesDecryptBytes(bytes, key, iv))
  },

  /** In place: for a large file that is faster than the browser's own cipher, which works on copies. */
  aesDecryptBytes: (bytes: Uint8Array<ArrayBuffer>, key: string, iv: string) =>
    aes(key, iv).decrypt(bytes, bytes) as Uint8Array<ArrayBuffer>,

  /** In upper case. */
  async md5Hex(bytes: Uint8Array) {
    const { md5 } = await inTime(import('@noble/hashes/legacy.js'))
    return bytesToHex(md5(bytes)).toUpperCase()
  },

  /** PKCS#1 v1.5, in upper case. The key is the hexadecimal text of its DER form. */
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
