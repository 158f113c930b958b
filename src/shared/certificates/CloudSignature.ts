import type { SignErrorDataMessage } from '../../network/envelopes'

/** A signature with Viettel Cloud CA. `CloudCaSignSheet` sends the request and waits for the result. */
export interface CloudSignature {
  readonly textIds: readonly number[]
  /** Whether several texts are signed together. People then have more time to confirm. */
  readonly isMultiSign: boolean
  /** Sends the request. The `message` of the answer contains the id of the transaction. */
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
