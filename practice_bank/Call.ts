import type { IncomingHttpHeaders, OutgoingHttpHeaders } from 'node:http'
import type { Bank } from './Bank'
import type { Person } from './data/Person'
import type { PracticeSession } from './sessions'

/**
 * The calls of one service, by their path. What a handler returns goes out as JSON text in the `data` of an
 * envelope with the code "000"; a `Refusal` or a `Reply` says anything else. It returns plain objects in the keys
 * of the wire, never the application's own records: those would hide a key that the application has wrong.
 *
 *   export const templateCalls: Calls = {
 *     'document/v1.0/get-template': ({ bank, person, query, body: { type } }: Call<{ type: number }>) =>
 *       pageOf(templatesOf(bank, person, type), query, ({ tempId, name }) => ({ tempId, name })),
 *   }
 */
export type Calls = Readonly<Record<string, (call: Call<never>) => unknown>>

export interface Call<Body = unknown> {
  readonly bank: Bank
  /** The owner of the token. A call that needs no token has neither person nor session. */
  readonly person: Person
  readonly session: PracticeSession
  readonly query: URLSearchParams
  readonly headers: IncomingHttpHeaders
  /** Deciphered: JSON or a bare text, null when nothing came, `FormData` for a form with its files. */
  readonly body: Body
}

/** Thrown by a handler: the service says no. A status of 401 or 403 would end the person's session. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    message: string,
    readonly status = 200,
  ) {
    super(message)
  }
}

/** A text that is no longer than its form allows: whoever reads it would wait for every letter. */
export function limited(text: string | null, most: number) {
  if (text && text.length > most) throw new Refusal('400', `Nội dung không được vượt quá ${most} ký tự`, 400)
  return text ?? ''
}

/** A reply without the usual envelope: bytes and texts as they are, anything else as JSON. */
export class Reply {
  constructor(
    readonly body: unknown,
    readonly status = 200,
    readonly headers: OutgoingHttpHeaders = {},
  ) {}
}

/** For services that give an object where others give JSON text: `new Reply(envelope({ total: 3 }))`. */
export const envelope = (data: unknown, { errorCode = '000', message = '' } = {}) => ({
  errorCode,
  isSecurity: false,
  message,
  data,
})

/** An envelope whose data only the application of this session can read. */
export const securedEnvelope = (session: PracticeSession, data: unknown) => ({
  ...envelope(session.encipher(JSON.stringify(data))),
  isSecurity: true,
})
