import { type ResponseCommon, SignErrorDataMessage } from '../../network/envelopes'

/** Returns the explanation in the reply of a signing service, even if the service leaves out some of its values. */
export function explanationOf(reply: ResponseCommon) {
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
