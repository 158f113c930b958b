import { int, optional, record, text } from '../../models/record'

/** Something that waits to be signed or sealed, until a device with the right key confirms it. */
export class SignChallenge extends record('SignChallenge', {
  /** What the key signs. */
  challenge: text(),
  /** Where it was begun. */
  channel: text(),
  content: text(),
  traceId: text(),
  /** "2024-03-05T14:07:00", in Vietnam. */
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
