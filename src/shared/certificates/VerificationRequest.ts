import type { SignChallenge } from '../../services/certificates/SignChallenge'

/** Something to sign or to seal, which a key of this device confirms. */
export interface VerificationRequest {
  readonly request: SignChallenge
  /** How it stands; it waits unless told. */
  readonly status?: VerificationRequestStatus
  /** It was begun in this application, which goes on as soon as it is answered. */
  readonly isOwn?: boolean
}

export type VerificationRequestStatus = 'wait' | 'accepted' | 'reject' | 'overdue' | 'error'

/** "unclear": it was answered, but nobody knows whether that has counted. */
export type VerificationOutcome = VerificationRequestStatus | 'unclear'
