import type { SignChallenge } from '../../services/certificates/SignChallenge'

/** A request to sign or to seal something. People confirm it with a key of this device. */
export interface VerificationRequest {
  readonly request: SignChallenge
  /** `wait` by default. */
  readonly status?: VerificationRequestStatus
  /** Whether this application has started the request. The screen then closes as soon as people have answered. */
  readonly isOwn?: boolean
}

export type VerificationRequestStatus = 'wait' | 'accepted' | 'reject' | 'overdue' | 'error'

/** "unclear": people have answered, but the bank may not have received the answer. */
export type VerificationOutcome = VerificationRequestStatus | 'unclear'
