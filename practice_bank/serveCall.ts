import { setTimeout as wait } from 'node:timers/promises'
import type { Bank } from './Bank'
import { type Call, envelope, Refusal, Reply } from './Call'
import type { ControlDoor, PreparedReply } from './ControlDoor'
import { noteFiles, refuseOthersFiles } from './files'
import { type Received, readBody, shownBody, valuesByName } from './received'
import { findCall } from './services'
import { findSession, isFromBeforeReset, type PracticeSession } from './sessions'

/**
 * Records a service call, and answers as a test has prepared, or else as the service does. Returns null if the
 * connection has to break.
 */
export async function serveCall(
  received: Received,
  bank: Bank,
  { door, usualDelay }: { door: ControlDoor; usualDelay: number },
): Promise<Reply | null> {
  const { method, pathname, query, headers, bytes } = received
  const { base, path, handler, needsToken } = findCall(pathname)
  if (isFromBeforeReset(bank, headers.authorization)) throw new Refusal('401', 'The token has ended', 401)
  const session = findSession(bank, headers.authorization)
  const reading = readBody(received, bank.keys, session)
  const body = await reading.then(shownBody, () => bytes.toString())
  door.record({ method, base, path, query: valuesByName(query), headers, body })

  const handle = async () => {
    if (!handler) throw new Refusal('404', `Nobody answers "${path}" at "${base}"`, 404)
    if (needsToken && !session) throw new Refusal('401', 'The token is missing or has ended', 401)
    const call = { bank, session, person: session?.person, query, headers, body: await reading }
    bank.catchUp()
    if (session) refuseOthersFiles(bank, session.person, call.body)
    const result = await handler(call as Call<never>)
    if (session) noteFiles(bank, session.person, result)
    return result instanceof Reply ? result : new Reply(envelope(JSON.stringify(result ?? null)))
  }

  const prepared = door.takeReply(path)
  try {
    const answer = prepared && preparedAnswer(prepared, session)
    if (answer === undefined) return await handle()
    if (prepared?.afterWork) await handle().catch(() => {})
    return answer
  } finally {
    // This delays only the answer, not the work of the service.
    await wait(prepared?.delay ?? usualDelay, undefined, { ref: false })
  }
}

/** Undefined if the test has prepared only a delay. Null if the connection has to break. */
function preparedAnswer({ isLost, status, reply }: PreparedReply, session?: PracticeSession) {
  if (isLost) return null
  if (reply !== undefined) return new Reply(secured(reply, session), status)
  return status === undefined ? undefined : new Reply(envelope(null, { errorCode: `${status}` }), status)
}

/** Enciphers the data that a test has prepared in plain text. Data that are cipher text already stay as they are. */
function secured(reply: unknown, session?: PracticeSession) {
  const { isSecurity, data } = (reply ?? {}) as { isSecurity?: boolean; data?: unknown }
  if (!session || !isSecurity || typeof data !== 'string' || /^([\da-f]{32})+$/i.test(data)) return reply
  return { ...(reply as object), data: session.encipher(data) }
}
