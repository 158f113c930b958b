import { constants, generateKeyPair, privateDecrypt } from 'node:crypto'
import { promisify } from 'node:util'

/** An RSA pair of the bank: the application gets the public half. */
interface BankKey {
  /** Hexadecimal DER, as the application reads it. */
  readonly publicKey: string
  /** The text behind the hexadecimal cipher text. */
  decipher(hex: string): string
}

/** One for the sign-in body, one for the session key. No key stands in the repository. */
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
      // Node deciphers PKCS#1 v1.5 no more, so its padding (0, 2, random bytes, 0) is taken off here.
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
