import { ResponseCommon, SignErrorDataMessage } from '../../network/envelopes'
import { RequestException } from '../../network/RequestException'
import { refusalOf } from '../../network/refusalOf'
import { isCancelled } from '../../platform/isCancelled'

/**
 * What came of a signature or a rejection. Unanswered it may have counted all the same; only from a device that is
 * offline nothing has gone out.
 */
export type SignAnswer =
  | { readonly outcome: 'done'; readonly record: SignErrorDataMessage }
  /** The record may have a code of its own. */
  | { readonly outcome: 'refused'; readonly code: string; readonly record: SignErrorDataMessage }
  | { readonly outcome: 'offline'; readonly error: unknown }
  | { readonly outcome: 'unanswered'; readonly error: unknown }

/** Fails with nothing but a cancelled call. */
export async function signAnswer(call: Promise<ResponseCommon>): Promise<SignAnswer> {
  try {
    return answerOf(await call)
  } catch (error) {
    if (isCancelled(error)) throw error
    if (refusalOf(error)) return answerOf(ResponseCommon.parse((error as Error).message))
    const isOffline = error instanceof RequestException && error.code === 1
    return { outcome: isOffline ? 'offline' : 'unanswered', error }
  }
}

function answerOf(reply: ResponseCommon): SignAnswer {
  const record = recordOf(reply)
  return reply.isSuccess ? { outcome: 'done', record } : { outcome: 'refused', code: reply.errorCode, record }
}

/** The services leave out what they have nothing to say about. */
function recordOf(reply: ResponseCommon) {
  const { errorCode, message } = reply
  try {
    const { reason, solution, ...told } = Object(reply.decodedData())
    const record = SignErrorDataMessage.fromJson({
      ...told,
      reason: reason ?? [],
      solution: solution ?? [],
    })
    return record.with({
      errorCode: record.errorCode || errorCode,
      message: record.message || message,
    })
  } catch {
    return new SignErrorDataMessage({ errorCode, message })
  }
}
