import type { SignErrorDataMessage } from '../../network/envelopes'

/** A signature by the cloud's authority. `CloudCaSignSheet` sends it and waits for the authority's decision. */
export interface CloudSignature {
  readonly textIds: readonly number[]
  /** Several texts are signed together, which takes longer. */
  readonly isMultiSign: boolean
  /** The message of the answer names the transaction. */
  send(certificate: CloudCertificate): Promise<SignErrorDataMessage>
  /**
   * Called when the signature comes after the sheet has closed. Either people had left the sheet, or this device had
   * refused and another one has agreed.
   */
  signedLate(said: SignErrorDataMessage | null): void
}

export interface CloudCertificate {
  readonly certificateNumber: string
  /** The authority's id for this device. "" if the device has none. */
  readonly deviceId: string
}
