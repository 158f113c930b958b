import type { ServicePath } from '../../../network/servicePaths'
import type { SignChallenge } from '../../../services/certificates/SignChallenge'
import type { VerificationRequestStatus } from '../../../shared/certificates/VerificationRequest'
import type { TextKey } from '../../../ui_kit/texts/keys'

/** The texts that people see about a request, and the path for its answer. */
interface RequestKind {
  readonly title: TextKey
  readonly introduction: TextKey
  readonly headings: Readonly<Record<VerificationRequestStatus, TextKey>>
  /** Explains the result of the answer. */
  readonly results: Readonly<Partial<Record<VerificationRequestStatus, TextKey>>>
  readonly toasts: { readonly accepted: TextKey; readonly reject: TextKey; readonly hasNoKey: TextKey }
  /** Names the kind of request in the list. */
  readonly name: TextKey
  /** `isOwn`: the request was started in this application. */
  pathFor(request: SignChallenge, isOwn: boolean): ServicePath
}

export const kindOf = ({ isSeal }: SignChallenge) => (isSeal ? seal : signature)

const signature: RequestKind = {
  title: 'verify_signature',
  introduction: 'signature_asked_for',
  headings: {
    wait: 'signature_verification',
    accepted: 'signature_accepted',
    overdue: 'signature_verification',
    reject: 'signature_rejected',
    error: 'signature_failed',
  },
  results: { accepted: 'signature_is_given', reject: 'signature_not_given', error: 'signature_had_error' },
  toasts: {
    accepted: 'verify_signature_success',
    reject: 'reject_signature_success',
    hasNoKey: 'signature_key_missing',
  },
  name: 'approve_by_signature',
  pathFor({ isMultiSign }, isOwn) {
    const isMulti = isMultiSign === 1
    if (isOwn) {
      return isMulti
        ? 'sign/v1.0/intrust-ca/multiple-digital-signature'
        : 'sign/v1.0/intrust-ca/digital-signature'
    }
    return isMulti
      ? 'sign/v1.0/intrust-ca/multiple-chanel-digital-signature'
      : 'sign/v1.0/intrust-ca/chanel-digital-signature'
  },
}

const seal: RequestKind = {
  title: 'verify_seal',
  introduction: 'seal_asked_for',
  headings: {
    wait: 'seal_verification',
    accepted: 'seal_accepted',
    overdue: 'seal_verification',
    reject: 'seal_rejected',
    error: 'seal_failed',
  },
  results: { accepted: 'seal_is_set', reject: 'seal_not_set', error: 'seal_had_error' },
  toasts: { accepted: 'verify_seal_success', reject: 'reject_seal_success', hasNoKey: 'seal_key_missing' },
  name: 'set_seal',
  pathFor: () => 'sign/v1.0/viettel-ca/other-device-seal',
}
