import type { SignErrorDataMessage } from '../../../network/envelopes'
import type { CommentFile } from '../../../services/files/CommentFile'
import type { SignAnswer } from '../../../services/sign/SignAnswer'
import type { SigningRepository } from '../../../services/sign/SigningRepository'
import type { SignOutcome } from '../../../shared/signtext/TextToOpen'
import { SessionStore } from '../../../state/Session'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { reportSignException } from './reportSignException'
import { isRejection, type ToSign } from './ToSign'

/** How a form goes out, and what is told about it. */
export interface Sending {
  call(): Promise<SignAnswer>
  readonly outcome: SignOutcome
  success(record: SignErrorDataMessage): string
  /** It may have counted all the same. */
  unanswered(error: unknown): void
}

export interface Filled {
  readonly signType: number
  readonly comment: string
  /** The `key` of the answer; 0 where none was chosen. */
  readonly voteResult: number
  readonly files: readonly CommentFile[]
}

/** Of a whole list also its rejection. */
export function signatureOf(toSign: ToSign, repository: SigningRepository, filled: Filled): Sending {
  const { signType, comment } = filled
  const unanswered = () => showStatusToast('error', translate('sign_error_unknown_exception'))
  if ('detail' in toSign) {
    return {
      call: () => repository.approve({ ...filled, textId: toSign.detail.textId }),
      outcome: 'signed',
      success: () => translate('sign_success'),
      unanswered,
    }
  }
  const { approvalBatchSize, multiSignBatchSize } = SessionStore.current
  if ('textIds' in toSign) {
    const textIds = isTabletLayout() ? toSign.textIds : toSign.textIds.slice(0, multiSignBatchSize)
    return {
      call: () => repository.approveMultipleSign({ signType, comment, textIds }),
      outcome: 'signed',
      success: ({ message }) => `${translate('multi_sign_success')} ${message}`,
      unanswered,
    }
  }
  const { search, count } = toSign
  const { tabId: processSign, fromDate, toDate, keyword, states, priorities } = search
  const dataSize = approvalBatchSize ?? count
  const list = { processSign, isReject: isRejection(toSign), fromDate, toDate, keyword, states, priorities }
  return {
    call: () => repository.approveAll({ signType, comment, ...list, dataSize }),
    outcome: 'signed',
    success: () => translate('processing'),
    unanswered: () => showStatusToast('error', translate('unknown')),
  }
}

export const rejectionOf = (
  textId: number,
  repository: SigningRepository,
  { comment, files }: Pick<Filled, 'comment' | 'files'>,
): Sending => ({
  call: () => repository.reject({ comment, textId, files }),
  outcome: 'rejected',
  success: () => translate('reject_sign_success'),
  unanswered: reportSignException,
})
