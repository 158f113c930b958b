import type { IncomingHttpHeaders, OutgoingHttpHeaders } from 'node:http'
import type { Bank } from './Bank'
import type { Person } from './data/Person'
import type { PracticeSession } from './sessions'

/**
 * The calls of one service, by their path. The result of a handler is sent as JSON text in the `data` of an envelope
 * with the code "000". For any other answer, the handler throws a `Refusal` or returns a `Reply`. Handlers return plain
 * objects with the keys of the service. They never return the application's own records: if a record had a wrong key,
 * bank and application would agree on it, and no test would fail.
 *
 *   export const templateCalls: Calls = {
 *     'document/v1.0/get-template': ({ bank, person, query, body: { type } }: Call<{ type: number }>) =>
 *       pageOf(templatesOf(bank, person, type), query, ({ tempId, name }) => ({ tempId, name })),
 *   }
 */
export type Calls = Readonly<Record<string, (call: Call<never>) => unknown>>

export interface Call<Body = unknown> {
  readonly bank: Bank
  /** The owner of the token. In calls without a token, `person` and `session` are undefined. */
  readonly person: Person
  readonly session: PracticeSession
  readonly query: URLSearchParams
  readonly headers: IncomingHttpHeaders
  /** The deciphered body: JSON or plain text, `FormData` for a form with files, or null if there is none. */
  readonly body: Body
}

/** Thrown by a handler to refuse a call. If the status is 401 or 403, the application ends the session. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    message: string,
    readonly status = 200,
  ) {
    super(message)
  }
}

/** Returns the text, or "" for null. Refuses a text with more than `most` characters. */
export function limited(text: string | null, most: number) {
  if (text && text.length > most) throw new Refusal('400', `Nội dung không được vượt quá ${most} ký tự`, 400)
  return text ?? ''
}

/** A reply without the usual envelope. Bytes and strings are sent as they are, anything else as JSON. */
export class Reply {
  constructor(
    readonly body: unknown,
    readonly status = 200,
    readonly headers: OutgoingHttpHeaders = {},
  ) {}
}

/**
 * Creates an envelope. Handlers use it if `data` is an object instead of JSON text: `new Reply(envelope({ total: 3
 * }))`.
 */
export const envelope = (data: unknown, { errorCode = '000', message = '' } = {}) => ({
  errorCode,
  isSecurity: false,
  message,
  data,
})

/** An envelope with enciphered data, which only the application of this session can read. */
export const securedEnvelope = (session: PracticeSession, data: unknown) => ({
  ...envelope(session.encipher(JSON.stringify(data))),
  isSecurity: true,
})
