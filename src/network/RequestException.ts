import type { Reply } from './request'

/**
 * A call without a usable answer. Codes: 0 no answer in time, 1 the device was offline, 2 any other network failure, 3
 * an error status.
 */
export class RequestException extends Error {
  readonly typeE = 1

  constructor(
    readonly code: number,
    message: string,
    cause: unknown,
    /** The answer of the service, for code 3. */
    readonly reply?: Reply,
  ) {
    super(message, { cause })
    this.name = 'RequestException'
  }

  /** For the status 400, the message contains the reason: `ResponseCommon.parse(error.message)`. */
  static ofStatus(reply: Reply) {
    const status = `status ${reply.status}`
    return new RequestException(3, reply.status === 400 ? reply.text || '{}' : status, status, reply)
  }

  override toString() {
    const name = codeNames[this.code] ?? 'UNKNNOW'
    return `RequestException(message: ${this.message},typeE: [${this.typeE}][REQUEST], code: [${this.code}][${name}], cause: ${this.cause})`
  }
}

/** The service has answered, but refuses. `message` is the JSON text of the envelope. */
export class BaseException extends Error {
  constructor(
    readonly type: number,
    readonly code: number,
    message: string,
  ) {
    super(message)
    this.name = 'BaseException'
  }

  override toString() {
    return `BaseException(type: ${this.type}, code: ${this.code}, message: ${this.message})`
  }
}

const codeNames = [
  'REQUEST_CONNECT',
  'REQUEST_NO_INTERNET',
  'REQUEST_UNKNOWN',
  'REQUEST_ERROR_RESPONSE',
  'FILE_IO_READ',
  'FILE_IO_WRITE',
  'FILE_IO_DOWNLOAD',
]
