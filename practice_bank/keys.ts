import { constants, generateKeyPair, privateDecrypt } from 'node:crypto'
import { promisify } from 'node:util'

/** An RSA key pair of the bank. The application gets the public key. */
interface BankKey {
  /** In DER form, as hexadecimal text. */
  readonly publicKey: string
  decipher(hex: string): string
}

/**
 * Makes a key for the body of sign-ins and one for session keys. They are new at each start, so the code contains no
 * private keys.
 */
export const makeKeys = async () => {
  const [signIn, session] = await Promise.all([makeKey(), makeKey()])
  return { signIn, session }
}

export type BankKeys = Awaited<ReturnType<typeof makeKeys>>

async function makeKey(): Promise<BankKey> {
  const pair = await promisify(generateKeyPair)('rsa', { modulusLength: 2048 })
  return {
    publicKey: pair.publicKey.export({ type: 'spki', format: 'der' }).toString('hex'),
    decipher(hex) {
      // Node no longer deciphers PKCS#1 v1.5, so its padding (0, 2, random bytes, 0) is removed here.
      const block = privateDecrypt(
        { key: pair.privateKey, padding: constants.RSA_NO_PADDING },
        Buffer.from(hex, 'hex'),
      )
      const end = block.indexOf(0, 2)
      if (block[0] !== 0 || block[1] !== 2 || end < 10) throw new Error('Not enciphered under this key')
      return block.subarray(end + 1).toString('utf8')
    },
  }
}
