import type { SignErrorDataMessage } from '../../network/envelopes'

/** A signature by the cloud's authority. Its sheet has it sent, and waits until the authority has decided. */
export interface CloudSignature {
  readonly textIds: readonly number[]
  /** They are signed together, which takes longer. */
  readonly isMultiSign: boolean
  /** Sends it. The answer's message names the transaction. */
  send(certificate: CloudCertificate): Promise<SignErrorDataMessage>
  /** The sheet had closed before it was signed: it was left, or this device has said no and another one has agreed. */
  signedLate(said: SignErrorDataMessage | null): void
}

export interface CloudCertificate {
  readonly certificateNumber: string
  /** Under which the authority's component knows this device; "" without one. */
  readonly deviceId: string
}
