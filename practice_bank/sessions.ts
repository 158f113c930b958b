import { createCipheriv, randomUUID } from 'node:crypto'
import { CryptoHelper } from '../src/network/CryptoHelper'
import type { Bank } from './Bank'
import type { Person } from './data/Person'

/** A token lives this long after its last call, since the application knows no call that renews one. */
export const sessionSeconds = 1800

/** What a token opens. */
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

  /** Takes the texts of key and IV, as a request's `aesKey` holds them. */
  takeKey(payload: string) {
    const [key = '', iv = ''] = payload.split('QXAESKEYSPACE')
    this.#key = key
    this.#iv = iv
  }

  encipher(text: string) {
    return CryptoHelper.aesEncryptToHex(text, this.#key, this.#iv)
  }

  /** For files. */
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

/** The living session that an "Authorization" header names. */
export function findSession(bank: Bank, authorization = '') {
  const session = sessionsOf(bank).get(authorization.replace(/^Bearer /, ''))
  if (!session || session.endsAt < bank.now().getTime()) return undefined
  prolong(bank, session)
  return session
}

/** A page that a test has just closed may still call, and must not take what the next test has prepared. */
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
