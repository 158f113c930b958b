import { bytesToNumberBE, numberToBytesBE } from '@noble/ciphers/utils.js'

/**
 * Enciphers one block with the public key. The block follows PKCS#1 v1.5: the bytes 0 and 2, random bytes other than 0,
 * another 0, and the message.
 */
export function rsaEncrypt(publicKey: Uint8Array, message: Uint8Array): Uint8Array {
  const { modulus, exponent } = rsaPublicKeyFromDer(publicKey)
  const length = Math.ceil(modulus.toString(16).length / 2)
  if (message.length > length - 11) throw new RangeError('Input data too large')
  const block = new Uint8Array(length)
  block[1] = 2
  block.set(randomWithoutZero(length - 3 - message.length), 2)
  block.set(message, length - message.length)
  return numberToBytesBE(power(bytesToNumberBE(block), exponent, modulus), length)
}

/** Reads a key that stands alone, or inside the structure that also names its algorithm. */
function rsaPublicKeyFromDer(der: Uint8Array): { modulus: bigint; exponent: bigint } {
  const [first, second] = elementsOf(der, sequence)
  if (second?.tag === bitString) return rsaPublicKeyFromDer(second.content.subarray(1))
  if (first?.tag !== integer || second?.tag !== integer) throw new Error('Not an RSA public key')
  return { modulus: bytesToNumberBE(first.content), exponent: bytesToNumberBE(second.content) }
}

const integer = 0x02
const bitString = 0x03
const sequence = 0x30

function elementsOf(der: Uint8Array, expected: number) {
  const outer = elementAt(der, 0)
  if (outer.tag !== expected) throw new Error('Not an RSA public key')
  const elements = []
  for (let at = 0; at < outer.content.length; ) {
    const element = elementAt(outer.content, at)
    elements.push(element)
    at = element.end
  }
  return elements
}

function elementAt(der: Uint8Array, at: number) {
  const [tag = 0, size = 0] = der.subarray(at, at + 2)
  // Above 127, `size` only tells how many of the next bytes hold the size.
  const start = at + 2 + (size > 127 ? size - 128 : 0)
  const end = start + (size > 127 ? Number(bytesToNumberBE(der.subarray(at + 2, start))) : size)
  if (end > der.length) throw new Error('The RSA public key is cut short')
  return { tag, content: der.subarray(start, end), end }
}

function randomWithoutZero(length: number) {
  const bytes = crypto.getRandomValues(new Uint8Array(length))
  for (let zero = bytes.indexOf(0); zero >= 0; zero = bytes.indexOf(0)) {
    crypto.getRandomValues(bytes.subarray(zero, zero + 1))
  }
  return bytes
}

function power(base: bigint, exponent: bigint, modulus: bigint) {
  let result = 1n
  for (let square = base; exponent > 0n; exponent >>= 1n) {
    if (exponent & 1n) result = (result * square) % modulus
    square = (square * square) % modulus
  }
  return result
}
