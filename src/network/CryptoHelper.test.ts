import { constants, createPublicKey, generateKeyPairSync, type KeyObject, privateDecrypt } from 'node:crypto'
import { expect, test } from 'vitest'
import { CryptoHelper } from './CryptoHelper'

const key = '58203946718205937461820593746182'
const iv = '9074613850276341'
const { aesDecryptFromHex, aesEncryptToHex, md5Hex, rsaEncryptHex } = CryptoHelper

test('enciphers as the services do', () => {
  const cipher = 'b1ec4f7f7c1ec7d72b0751e11df83cdc0aa6ef8ec6b26c7152cac03b16c5cb0e'
  expect(aesEncryptToHex('{"type":1,"ids":[7,9]}', key, iv)).toBe(cipher)
  expect(aesDecryptFromHex(cipher, key, iv)).toBe('{"type":1,"ids":[7,9]}')
  expect(aesDecryptFromHex(`${cipher.toUpperCase()}a`, key, iv)).toBe('{"type":1,"ids":[7,9]}')
})

test('only the first 16 bytes of a key count, and a short key is filled up with zeros', () => {
  expect(aesEncryptToHex('Nguyễn', key.slice(0, 16), iv)).toBe(aesEncryptToHex('Nguyễn', key, iv))
  expect(aesEncryptToHex('a', 'short', iv)).toBe(aesEncryptToHex('a', 'short\0\0', iv))
  // The last letter of the key has two bytes. Only the first one counts.
  expect(aesEncryptToHex('a', `${'k'.repeat(15)}é`, iv)).toBe(aesEncryptToHex('a', `${'k'.repeat(15)}é!`, iv))
})

test('a text that fills its last block gets another block of padding', () => {
  expect(aesEncryptToHex('', key, iv)).toHaveLength(32)
  expect(aesEncryptToHex('x'.repeat(16), key, iv)).toHaveLength(64)
})

test.each(['zz'.repeat(16), 'ab'.repeat(15), 'ab'.repeat(16), ''])('"%s" is no cipher text', (hex) => {
  expect(() => aesDecryptFromHex(hex, key, iv)).toThrow()
})

test('digests are in upper case', async () => {
  expect(await md5Hex(new Uint8Array())).toBe('D41D8CD98F00B204E9800998ECF8427E')
  expect(await md5Hex(new TextEncoder().encode('abc'))).toBe('900150983CD24FB0D6963F7D28E17F72')
})

const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
const derOf = (publicKey: KeyObject, type: 'spki' | 'pkcs1') =>
  publicKey.export({ type, format: 'der' }).toString('hex')

test.each(['spki', 'pkcs1'] as const)(
  'only the private key deciphers what a %s key has enciphered',
  async (type) => {
    const message = '{"username":"anna.b","password":"mật khẩu"}'
    const cipher = await rsaEncryptHex(derOf(publicKey, type), message)
    expect(cipher).toMatch(/^[0-9A-F]{512}$/)
    expect(await rsaEncryptHex(derOf(publicKey, type), message)).not.toBe(cipher)
    const block = privateDecrypt(
      { key: privateKey, padding: constants.RSA_NO_PADDING },
      Buffer.from(cipher, 'hex'),
    )
    expect([...block.subarray(0, 2)]).toEqual([0, 2])
    expect(block.subarray(block.indexOf(0, 2) + 1).toString()).toBe(message)
  },
)

test('a message that is too long is refused, and so is an invalid key', async () => {
  const der = derOf(publicKey, 'spki')
  await expect(rsaEncryptHex(der, 'x'.repeat(245))).resolves.toHaveLength(512)
  await expect(rsaEncryptHex(der, 'x'.repeat(246))).rejects.toThrow('Input data too large')
  await expect(rsaEncryptHex(der.slice(0, 200), 'x')).rejects.toThrow()
  await expect(rsaEncryptHex('', 'x')).rejects.toThrow()
  const other = createPublicKey(generateKeyPairSync('ed25519').privateKey)
  await expect(rsaEncryptHex(derOf(other, 'spki'), 'x')).rejects.toThrow()
})
