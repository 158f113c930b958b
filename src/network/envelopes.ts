import { flag, int, json, list, optional, RecordError, record, required, text } from '../models/record'

/** The body of every request but a GET. */
export class BodyCommonParams extends record(
  'BodyCommonParams',
  {
    /** The JSON text of the body, enciphered with the session key. */
    data: optional(text()),
    strPublicKey: optional(text()),
    /** The session key, enciphered with the public key. Few calls send it. */
    aesKey: optional(text()),
  },
  { prints: ['data', 'strPublicKey', 'aesKey'] },
) {}

/** How a signing service explains a refusal. */
export class SignErrorDataMessage extends record(
  'SignErrorDataMessage',
  {
    errorCode: text(),
    message: text(),
    reason: required(list(text())),
    solution: required(list(text())),
    challenge: optional(text()),
    traceId: optional(text()),
    createDate: optional(text()),
    signWithDevice: optional(int()),
    isMultiSign: optional(int()),
  },
  { prints: ['errorCode', 'message', 'reason', 'solution'] },
) {
  /**
   * Reads the `data` of a reply, which are JSON text. If the service has sent no `data`, they are already this record.
   */
  static parse(data: unknown): SignErrorDataMessage {
    if (typeof data === 'string') return SignErrorDataMessage.fromJsonString(data)
    return data instanceof SignErrorDataMessage ? data : new SignErrorDataMessage()
  }
}

/** The reply of every service. */
export class ResponseCommon extends record(
  'ResponseCommon',
  { errorCode: text(), isSecurity: flag(), message: text(), data: json() },
  { prints: ['errorCode', 'isSecurity', 'message', 'data'], prepare: withData },
) {
  /**
   * Reads the text of a reply, and never throws. If the text is only a `SignErrorDataMessage`, it becomes the `data` of
   * a new reply. Any other text is replaced by an empty reply.
   */
  static parse(reply: string): ResponseCommon {
    return (
      attempt(() => ResponseCommon.fromJsonString(reply)) ??
      attempt(() => {
        const error = SignErrorDataMessage.parse(reply)
        return new ResponseCommon({ errorCode: error.errorCode, message: error.message, data: error })
      }) ??
      new ResponseCommon()
    )
  }

  get isSuccess() {
    return this.errorCode === '000'
  }

  /** Returns the value in `data`, which most services send as JSON text. Null if there is none. */
  decodedData(parse: (text: string) => unknown = JSON.parse): unknown {
    if (this.data === '' || this.data instanceof SignErrorDataMessage) return null
    return typeof this.data === 'string' ? parse(this.data) : this.data
  }
}

/** If a reply has no `data`, puts its code and message there. */
function withData(reply: Record<string, unknown>) {
  const { errorCode, message, data } = reply
  if (data !== undefined && data !== null) return reply
  if (typeof errorCode !== 'string') throw new RecordError('ResponseCommon.errorCode', 'a text', errorCode)
  return { ...reply, data: new SignErrorDataMessage({ errorCode, message: `${message ?? ''}` }) }
}

function attempt<Result>(read: () => Result): Result | undefined {
  try {
    return read()
  } catch {
    return undefined
  }
}
