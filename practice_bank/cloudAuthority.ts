import { randomUUID } from 'node:crypto'
import type { Bank } from './Bank'
import { Refusal } from './Call'
import { cloudDevicesOf } from './certificates'
import type { Person } from './data/Person'

// The cloud authority signs with its own keys. Before that, people confirm the signature on a device that has a
// component (a piece of software) of this authority.

export const cloudAccountOf = (person: Person) => `CMT_${person.id}`

interface CloudSignature {
  readonly id: number
  readonly transactionId: string
  /** The id by which the device finds the signature: that of the text, or `id` if several texts are signed. */
  readonly textId: number
  readonly title: string
  /** The number of texts that are signed together. */
  readonly count: number
  state: 'waits' | 'signed' | 'failed'
  run(): void
}

/**
 * Begins a signature that the person confirms on the calling device. If this device isn't registered, the bank pretends
 * that the person confirms the signature on another device after ten seconds.
 */
export function beginCloudSignature(
  bank: Bank,
  person: Person,
  { textId, title, count, deviceId }: SignatureBegun,
  run: () => void,
) {
  const devices = cloudDevicesOf(bank, person)
  if (devices.length === 0) throw new Refusal('35', 'Đồng chí chưa đăng ký thiết bị với Viettel Cloud CA')
  const signatures = signaturesOf(bank, person)
  const id = person.id * 1000 + signatures.length
  const signature: CloudSignature = {
    id,
    transactionId: randomUUID(),
    textId: textId ?? id,
    title,
    count,
    state: 'waits',
    run,
  }
  signatures.push(signature)
  if (!devices.some(({ cloudId }) => cloudId === deviceId)) bank.after(10, () => approve(signature))
  const { transactionId } = signature
  const told = { userId: `${person.id}`, transactionId, textId: signature.textId, signId: `${id}` }
  return { errorCode: '000', message: JSON.stringify(told), reason: [], solution: [] }
}

interface SignatureBegun {
  /** Null for several texts. */
  readonly textId: number | null
  readonly title: string
  readonly count: number
  /** The authority's id for the calling device. Null if it has none. */
  readonly deviceId: string | null
}

function approve(signature: CloudSignature) {
  if (signature.state !== 'waits') return
  try {
    signature.run()
    signature.state = 'signed'
  } catch {
    // `run` fails if the text no longer waits for this person.
    signature.state = 'failed'
  }
}

export const signaturesOf = (bank: Bank, person: Person) =>
  bank.keep(`cloud signatures of ${person.id}`, (): CloudSignature[] => [])

// ---- calls of the authority's software on a device ----

/**
 * Returns the token with which the authority's software on a device calls the authority. The application reads the name
 * of the account from the token.
 */
export function issueToken(bank: Bank, person: Person) {
  const parts = [{ alg: 'none' }, { sub: cloudAccountOf(person), token_id: randomUUID() }]
  const token = [...parts.map((part) => Buffer.from(JSON.stringify(part)).toString('base64url')), 'x'].join(
    '.',
  )
  tokensOf(bank).set(token, person)
  return { accessToken: token, expiresIn: 3600 }
}

const tokensOf = (bank: Bank) => bank.keep('cloud tokens', () => new Map<string, Person>())

interface ComponentCall {
  readonly token: string
  readonly userId: string
  /** The authority's id for the device. */
  readonly deviceId: string
  readonly transactionID?: string
}

function callerOf(bank: Bank, { token, userId }: ComponentCall) {
  const person = tokensOf(bank).get(token)
  if (!person || cloudAccountOf(person) !== userId) throw new Refusal('401', 'The token is unknown', 400)
  return person
}

/** Makes the device known to the authority. The bank registers only devices that the authority knows. */
export function registerAtAuthority(bank: Bank, call: ComponentCall) {
  componentsOf(bank, callerOf(bank, call)).add(call.deviceId)
}

export const componentsOf = (bank: Bank, person: Person) =>
  bank.keep(`cloud components of ${person.id}`, () => new Set<string>())

export function approveAtAuthority(bank: Bank, call: ComponentCall) {
  const person = callerOf(bank, call)
  const signature = signaturesOf(bank, person).find((each) => each.transactionId === call.transactionID)
  const isRegistered = cloudDevicesOf(bank, person).some(({ cloudId }) => cloudId === call.deviceId)
  if (!signature || !isRegistered) throw new Refusal('404', 'Nothing waits for this device', 400)
  approve(signature)
}
