import { createCipheriv, randomUUID } from 'node:crypto'
import { CryptoHelper } from '../src/network/CryptoHelper'
import type { Bank } from './Bank'
import type { Person } from './data/Person'

/** How long a token stays valid after the last call with it. The application can't renew tokens. */
export const sessionSeconds = 1800

export class PracticeSession {
  readonly accessToken: string
  readonly refreshToken = randomUUID()
  endsAt = 0
  #key = ''
  #iv = ''

  constructor(
    bank: Bank,
    readonly person: Person,
  ) {
    this.accessToken = `${bank.name}/${randomUUID()}`
  }

  /** Sets key and IV. `payload` is the deciphered `aesKey` of a request. */
  takeKey(payload: string) {
    const [key = '', iv = ''] = payload.split('QXAESKEYSPACE')
    this.#key = key
    this.#iv = iv
  }

  encipher(text: string) {
    return CryptoHelper.aesEncryptToHex(text, this.#key, this.#iv)
  }

  /** Enciphers the content of a file. */
  encipherBytes(bytes: Uint8Array) {
    const cipher = createCipheriv('aes-128-cbc', this.#key.slice(0, 16), this.#iv.slice(0, 16))
    return Buffer.concat([cipher.update(bytes), cipher.final()])
  }

  decipher(hex: string) {
    return CryptoHelper.aesDecryptFromHex(hex, this.#key, this.#iv)
  }
}

export function beginSession(bank: Bank, person: Person) {
  const session = new PracticeSession(bank, person)
  sessionsOf(bank).set(session.accessToken, session)
  prolong(bank, session)
  return session
}

/** Returns the session that the "Authorization" header names, and prolongs it. Undefined if it has expired. */
export function findSession(bank: Bank, authorization = '') {
  const session = sessionsOf(bank).get(authorization.replace(/^Bearer /, ''))
  if (!session || session.endsAt < bank.now().getTime()) return undefined
  prolong(bank, session)
  return session
}

/**
 * Whether the token was made before a reset. A page that a test has just closed may still send calls, which must not
 * use up the replies for the next test.
 */
export const isFromBeforeReset = (bank: Bank, authorization = '') =>
  /^Bearer .+\//.test(authorization) && !authorization.startsWith(`Bearer ${bank.name}/`)

export function endSession(bank: Bank, refreshToken: unknown) {
  for (const [accessToken, session] of sessionsOf(bank)) {
    if (session.refreshToken === refreshToken) sessionsOf(bank).delete(accessToken)
  }
}

const sessionsOf = (bank: Bank) => bank.keep('sessions', () => new Map<string, PracticeSession>())

function prolong(bank: Bank, session: PracticeSession) {
  session.endsAt = bank.now().getTime() + sessionSeconds * 1000
}
