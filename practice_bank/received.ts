import type { IncomingHttpHeaders } from 'node:http'
import { BodyCommonParams } from '../src/network/envelopes'
import { Refusal } from './Call'
import type { BankKeys } from './keys'
import type { PracticeSession } from './sessions'

/** A request before its body is read. */
export interface Received {
  readonly method: string
  readonly pathname: string
  readonly query: URLSearchParams
  readonly headers: IncomingHttpHeaders
  readonly bytes: Buffer<ArrayBuffer>
}

/** Reads the body: unpacks forms and envelopes, and deciphers the content. */
export async function readBody({ bytes, headers }: Received, keys: BankKeys, session?: PracticeSession) {
  if (bytes.length === 0) return null
  const type = headers['content-type'] ?? ''
  if (type.includes('form')) return new Response(bytes, { headers: { 'Content-Type': type } }).formData()
  const body = JSON.parse(bytes.toString())
  // Sign-in and e-card calls come before there is a session key, so they use a public key.
  if (body?.realm) return { ...body, data: jsonOrText(keys.signIn.decipher(body.data)) }
  if (!session) return null
  if (body?.strPublicKey !== keys.session.publicKey) {
    throw new Refusal('400', 'The body is in no envelope with the public key of this bank', 400)
  }
  const { data, aesKey } = BodyCommonParams.fromJson(body)
  if (aesKey) session.takeKey(keys.session.decipher(aesKey))
  return data === null ? null : jsonOrText(session.decipher(data))
}

/** Some services take plain text, such as a type code. */
function jsonOrText(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** Converts a form to an object with its fields. Files appear by their names. */
export const shownBody = (body: unknown) => (body instanceof FormData ? valuesByName(body) : body)

/** Returns a single value for each name, or a list if the name occurs several times. */
export function valuesByName(fields: FormData | URLSearchParams) {
  const values: Record<string, string | string[]> = {}
  for (const [name, value] of fields) {
    const shown = typeof value === 'string' ? value : value.name
    values[name] = name in values ? [values[name] ?? '', shown].flat() : shown
  }
  return values
}
