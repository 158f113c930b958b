import { int, optional, record, text } from '../../models/record'

/** A request to sign or to seal something. It waits until a device with the right key confirms it. */
export class SignChallenge extends record('SignChallenge', {
  /** The string that the device signs with its key. */
  challenge: text(),
  /** The application in which the request was started. */
  channel: text(),
  content: text(),
  traceId: text(),
  /** "2024-03-05T14:07:00", in the time of Vietnam. */
  createDate: text(),
  /** 1 for several texts at once. */
  isMultiSign: int(),
  /** 1 for a seal, anything else for a signature. */
  verifyType: int(),
  certNumber: optional(text()),
}) {
  get isSeal() {
    return this.verifyType === 1
  }
}
