import { SignErrorDataMessage } from '../../../network/envelopes'
import { RequestException } from '../../../network/RequestException'
import { refusalOf } from '../../../network/refusalOf'
import type { CommentFile } from '../../../services/files/CommentFile'
import type { DetailSignModel } from '../../../services/sign/DetailSignModel'
import type { SigningRepository } from '../../../services/sign/SigningRepository'
import type { SigningDevice } from '../../../services/sign/signRequests'
import type { ListToSign, TextsToSign } from '../../../shared/signlists/TextsToSign'
import { foundInText, isHandled, readText } from '../../../shared/signtext/foundInText'
import { isWaitingIn } from '../../../shared/signtext/isInCharge'
import type { SignOutcome, TextToSign } from '../../../shared/signtext/TextToOpen'
import { SessionStore } from '../../../state/Session'
import type { Told } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { checkShown, checkTurn } from './checkText'
import { isRejection, type ToSign } from './ToSign'
import { SignType } from './waysToSign'

/** The call that sends a form, and the messages about its result. */
export interface Sending {
  readonly request: unknown
  /** `by` is the device that has to agree, if there is one. */
  call(by?: SigningDevice): Promise<SignErrorDataMessage>
  readonly outcome: SignOutcome
  /** Whether the bank signs in the background after it has answered. */
  readonly goesOn?: boolean
  readonly told: Omit<Told<SignErrorDataMessage>, 'failure'>
}

export interface Filled {
  readonly signType: number
  readonly comment: string
  /** The `key` of the answer, or 0 if none was chosen. */
  readonly voteResult: number
  readonly files: readonly CommentFile[]
}

export function signatureOf(toSign: ToSign, repository: SigningRepository, filled: Filled): Sending {
  if ('detail' in toSign) return signatureOfText(toSign, repository, filled)
  if ('textIds' in toSign) return signatureOfTexts(toSign, repository, filled)
  return signatureOfList(toSign, repository, filled)
}

function signatureOfText(toSign: TextToSign, repository: SigningRepository, filled: Filled): Sending {
  const { detail, type } = toSign
  const request = { ...filled, textId: detail.textId }
  const found = foundInText(detail, isHandled('signed', type, filled.comment))
  return {
    request,
    async call(by) {
      const before = await checkShown(toSign)
      return unlessDone(repository.approve({ ...request, by }), { type, before, ...found })
    },
    outcome: 'signed',
    told: { success: translate('sign_success'), ...found, unclear },
  }
}

function signatureOfTexts(
  { textIds, type }: TextsToSign,
  repository: SigningRepository,
  filled: Filled,
): Sending {
  const { signType, comment } = filled
  const isSigned = isHandled('signed', type, comment)
  const isDone = async (signal: AbortSignal) => {
    const areSigned = await Promise.all(textIds.map((textId) => isSigned(readText(textId, signal))))
    return areSigned.every(Boolean)
  }
  return {
    request: [filled, textIds],
    async call(by) {
      const before = await checkTurn(type, textIds)
      const answer = repository.approveMultipleSign({ signType, comment, textIds, by })
      return unlessDone(answer, { type, before, isDone })
    },
    outcome: 'signed',
    told: {
      success: (said) => [translate('multi_sign_success'), said?.message].filter(Boolean).join(' '),
      isDone,
      about: textIds.join(', '),
      unclear,
    },
  }
}

function signatureOfList(toSign: ListToSign, repository: SigningRepository, filled: Filled): Sending {
  const { signType, comment } = filled
  const { tabId: processSign, fromDate, toDate, keyword, states, priorities } = toSign.search
  const dataSize = SessionStore.current.approvalBatchSize ?? toSign.count
  const list = { processSign, isReject: isRejection(toSign), fromDate, toDate, keyword, states, priorities }
  return {
    request: [filled, list],
    call: () => repository.approveAll({ signType, comment, ...list, dataSize }),
    outcome: 'signed',
    // With Intrust, the bank begins to sign only when one of the person's devices has agreed.
    goesOn: signType !== SignType.intrustCA,
    told: { success: translate('processing'), unclear },
  }
}

const unclear = () => translate('sign_error_unknown_exception')

export const rejectionOf = (
  toSign: TextToSign,
  repository: SigningRepository,
  { comment, files }: Pick<Filled, 'comment' | 'files'>,
): Sending => {
  const { detail, type } = toSign
  const { textId } = detail
  const found = foundInText(detail, isHandled('rejected', type, comment))
  return {
    request: [textId, comment, files],
    async call() {
      const before = await checkShown(toSign)
      return unlessDone(repository.reject({ comment, textId, files }), { type, before, ...found })
    },
    outcome: 'rejected',
    told: {
      success: translate('reject_sign_success'),
      ...found,
      unclear: (error) => `${translate('maybe_done')}${numbersOf(error)}`,
    },
  }
}

/**
 * Waits for the bank's answer. A refusal counts as a success if the texts were still waiting just before, and now have
 * the wanted state. When a connection breaks, browsers repeat a call by themselves, and the bank refuses the second one
 * if the first one has counted.
 */
async function unlessDone(answer: Promise<SignErrorDataMessage>, { type, before, isDone }: Sent) {
  try {
    return await answer
  } catch (error) {
    const { employeeId } = SessionStore.current.user
    const hasWaited = before.every((detail) => isWaitingIn(type, detail, employeeId))
    const mayBeDone = hasWaited && refusalOf(error) !== null
    if (mayBeDone && (await isDone(AbortSignal.timeout(10_000)).catch(() => false))) {
      return new SignErrorDataMessage()
    }
    throw error
  }
}

interface Sent {
  readonly type: number
  /** The texts as they were just before the call. */
  readonly before: readonly DetailSignModel[]
  isDone(signal: AbortSignal): Promise<boolean>
}

/** Returns a code that tells the help desk why there was no usable answer. */
const numbersOf = (error: unknown) => (error instanceof RequestException ? `(1)(${error.code})` : '')
