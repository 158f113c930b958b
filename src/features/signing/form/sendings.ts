import { SignErrorDataMessage } from '../../../network/envelopes'
import { Outcome } from '../../../network/Outcome'
import { RequestException } from '../../../network/RequestException'
import { inTime } from '../../../platform/inTime'
import type { CommentFile } from '../../../services/files/CommentFile'
import { refusedWith } from '../../../services/sign/refusedWith'
import type { SigningRepository } from '../../../services/sign/SigningRepository'
import { SignRepository } from '../../../services/sign/SignRepository'
import type { SigningDevice } from '../../../services/sign/signRequests'
import { foundInText, isHandled } from '../../../shared/signtext/foundInText'
import { hasMovedOn } from '../../../shared/signtext/isInCharge'
import type { SignOutcome, TextToSign } from '../../../shared/signtext/TextToOpen'
import { SessionStore } from '../../../state/Session'
import type { Told } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { isRejection, type ToSign } from './ToSign'
import { SignType } from './waysToSign'

/** How a form goes out, and what is told about it. */
export interface Sending {
  readonly request: unknown
  /** `by` where a device has to agree. */
  call(by?: SigningDevice): Promise<SignErrorDataMessage>
  readonly outcome: SignOutcome
  /** The bank has begun, and goes on with it while the person does something else. */
  readonly goesOn?: boolean
  readonly told: Omit<Told<SignErrorDataMessage>, 'failure'>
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
  const unclear = () => translate('sign_error_unknown_exception')
  if ('detail' in toSign) {
    const { detail, type } = toSign
    const request = { ...filled, textId: detail.textId }
    return {
      request,
      async call(by) {
        await checkTurn(type, [detail.textId])
        return repository.approve({ ...request, by })
      },
      outcome: 'signed',
      told: {
        success: translate('sign_success'),
        ...foundInText(detail, isHandled('signed', type, comment)),
        unclear,
      },
    }
  }
  if ('textIds' in toSign) {
    const { textIds, type } = toSign
    return {
      request: [filled, textIds],
      async call(by) {
        await checkTurn(type, textIds)
        return repository.approveMultipleSign({ signType, comment, textIds, by })
      },
      outcome: 'signed',
      told: {
        success: (said) => [translate('multi_sign_success'), said?.message].filter(Boolean).join(' '),
        async isDone(signal) {
          const areSigned = await Promise.all(
            textIds.map((textId) =>
              foundInText({ textId, title: '' }, isHandled('signed', type, comment)).isDone(signal),
            ),
          )
          return areSigned.every((isSigned) => isSigned)
        },
        about: textIds.join(', '),
        unclear,
      },
    }
  }
  const { search, count } = toSign
  const { tabId: processSign, fromDate, toDate, keyword, states, priorities } = search
  const dataSize = SessionStore.current.approvalBatchSize ?? count
  const list = { processSign, isReject: isRejection(toSign), fromDate, toDate, keyword, states, priorities }
  return {
    request: [filled, list],
    call: () => repository.approveAll({ signType, comment, ...list, dataSize }),
    outcome: 'signed',
    // With Intrust it begins when one of the person's devices has agreed.
    goesOn: signType !== SignType.intrustCA,
    told: {
      success: translate('processing'),
      unclear,
    },
  }
}

export const rejectionOf = (
  { detail, type }: TextToSign,
  repository: SigningRepository,
  { comment, files }: Pick<Filled, 'comment' | 'files'>,
): Sending => ({
  request: [detail.textId, comment, files],
  async call() {
    await checkTurn(type, [detail.textId])
    return repository.reject({ comment, textId: detail.textId, files })
  },
  outcome: 'rejected',
  told: {
    success: translate('reject_sign_success'),
    ...foundInText(detail, isHandled('rejected', type, comment)),
    unclear: (error) => `${translate('maybe_done')}${numbersOf(error)}`,
  },
})

/**
 * The bank takes a signature for whatever is the person's turn. Once another device has done what is asked for here, that is
 * something else, which nobody has looked at. So nothing goes out before the bank has told where each text stands. It belongs
 * to the call: after a lost answer `send` first looks whether that has counted.
 */
async function checkTurn(type: number, textIds: readonly number[]) {
  const { employeeId } = SessionStore.current.user
  const sign = new SignRepository()
  const asking = new AbortController()
  const looks = textIds.map((textId) => sign.getSignDetail({ textId, isBefore: false }, asking.signal))
  // Nobody waits for the others once one has failed.
  void Promise.allSettled(looks)
  try {
    for (const look of looks) {
      // Of many the last ones come later. As long as one follows the other, the bank is at work.
      const detail = await inTime(look, 10_000).catch(tellSilence)
      if (!hasMovedOn(type, detail, employeeId)) continue
      const which = textIds.length > 1 ? `\n${detail.textId} - ${detail.title}` : ''
      throw refusal('4001', `${translate('handled_meanwhile')}${which}`)
    }
  } finally {
    asking.abort()
  }
}

/** What the bank refuses, and a device without a connection, tell it themselves. */
function tellSilence(error: unknown): never {
  const { kind } = Outcome.of(error)
  throw kind === 'refused' || kind === 'notSent' ? error : refusal('408', translate('nothing_sent'))
}

const refusal = (errorCode: string, message: string) =>
  refusedWith(new SignErrorDataMessage({ errorCode, message })).error

/** For the help desk: why no usable answer came. */
const numbersOf = (error: unknown) => (error instanceof RequestException ? `(1)(${error.code})` : '')
