import { UserRoles } from '../../models/enumerations'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import type { SignInfoModel } from '../../services/sign/SignInfoModel'
import { SignList, SignPart } from '../../services/sign/SignList'
import type { AdditionalRequestEntry } from '../../services/sign/TextRequests'
import type { WebSignStep } from '../../services/sign/WebSignStep'
import { isInCharge } from '../../shared/signtext/isInCharge'
import { isPending } from '../../shared/signtext/isPending'
import { signLabel } from '../../shared/signtext/signLabel'
import type { Layout } from '../../ui_kit/look/layout'

/** In which list the person has a text, and in which part of it: see `TextToOpen`. */
export interface ShownText {
  readonly detail: DetailSignModel
  readonly type: number
  readonly subType: number | null
}

/** Where the person has a text, and what they have done with it there. Null is what only the text itself can tell. */
export interface TextPlace {
  readonly type: number | null
  readonly subType: number | null
  /** 0 nothing yet, 1 submitted it, 2 rejected, 4 signed or promulgated. */
  readonly userProcessState: number | null
}

/**
 * Where the person has the text now. While it is their turn the text says for what, wherever it was opened. Otherwise what
 * they have done with it counts, and while others have it there is nothing to do.
 */
export function placeNow(former: TextPlace, detail: DetailSignModel, userId: number) {
  const { tabId, stateSign } = detail
  const { subType } = former
  const type = former.type ?? tabId
  // An author's own texts stay the author's.
  if (type === SignList.submitted) return { type, subType, userProcessState: detail.state }
  const isTheirs = isInCharge(detail, userId)
  if (isTheirs) return { type: tabId, subType: partsToDo[tabId] ?? null, userProcessState: stateSign }
  const done = type === tabId ? stateSign : former.userProcessState
  if (done !== null && !isPending(done)) {
    return { type, subType: subType === SignPart.comingSoon ? null : subType, userProcessState: done }
  }
  const isWithOthers = isTheirs === false && type !== SignList.assistantReview
  return { type, subType, userProcessState: isWithOthers ? 4 : stateSign }
}

/** Where a list has what waits for the person. */
const partsToDo: Readonly<Record<number, number>> = {
  [SignList.signature]: SignPart.toSign,
  [SignList.review]: SignPart.toReview,
}

/** What decides what this person may do with a text now. */
export interface Situation extends ShownText {
  /** As in `TextPlace`. */
  readonly userProcessState: number
  readonly userId: number
  /** The signers' own steps, and who has asked for papers. Null until they have come. */
  readonly approvals: readonly WebSignStep[] | null
  readonly requests: readonly AdditionalRequestEntry[] | null
  /** What somebody asks the person, and whether the person has come from a list of such questions. */
  readonly question: Question | null
  readonly isForOpinion: boolean
  readonly autoReview: number | null
  /** Of the signatures that go on in the background: 0 while some do, null when nobody knows of any. */
  readonly backgroundSignStatus: number | null
}

export interface Question {
  readonly textSignNextId: number
  readonly askOpinion: string
}

/** The person's own, whose comment may be corrected. */
export const ownStep = ({ approvals, userId }: Situation) =>
  approvals?.find(({ empVhrId }) => empVhrId === userId)

/** An assistant has it to review. */
export const isReview = ({ type, subType, detail }: Situation) =>
  type === SignList.review && detail.stateSign === 0 && inReview.includes(subType ?? 0)

const inReview = [SignPart.toReview, 70, 80, SignPart.papersMissing, SignPart.papersAdded]

/** What the person has the text for now. Each purpose has actions of its own. */
export function purposeOf(situation: Situation): Purpose | null {
  const { type, subType, userProcessState, detail, question, isForOpinion } = situation
  if (subType === SignPart.comingSoon) return 'reminder'
  // Who has come to answer does that first, and all others once nothing else is left to do.
  if (question && (isForOpinion || !isPending(userProcessState))) return 'opinion'
  // Once it is done, nobody does it again before the text has been loaded anew.
  if (type === SignList.promulgation && detail.state === 3) {
    return isPending(userProcessState) ? 'promulgation' : null
  }
  return isOfOpinions(subType) ? null : 'signature'
}

/** In these parts of a list lie the questions that the person is asked, and those that are answered. */
export const isOfOpinions = (part: number | null | undefined) =>
  part === SignPart.opinionAsked || part === SignPart.opinionGiven

type Purpose = 'reminder' | 'promulgation' | 'opinion' | 'signature'

/** Nobody asks twice for further papers while the first request is open. */
export const canRequestAdditional = ({ type, detail, requests, userId }: Situation) =>
  !withoutRequests.includes(type) &&
  detail.stateSign === 0 &&
  !detail.isOldLeader &&
  requests !== null &&
  !requests.some(({ status, employeeId }) => status === 1 && employeeId === userId)

const withoutRequests: readonly number[] = [
  SignList.submitted,
  SignList.promulgation,
  SignList.formCheck,
  SignList.authorised,
]

/** Whether the person's list leaves the text open to further actions. */
export function canSignByList(situation: Situation) {
  const { type, userProcessState: state, backgroundSignStatus } = situation
  if (type === SignList.submitted) return state === 1
  if (type === SignList.signature) return isOpenToSign(state)
  if (type === SignList.authorised) return isOpenToSign(state) && backgroundSignStatus !== 0
  // Of the rest only lists that have no name here.
  return (type < 0 || type > 7) && isPending(state)
}

const isOpenToSign = (state: number) => ![2, 3, 4, 8, SignPart.comingSoon].includes(state)

/** Whether the person signs or rejects it now. */
export function showsSignGroup(situation: Situation) {
  const { type, subType, userProcessState: state, autoReview, backgroundSignStatus, detail } = situation
  const isAsked = ![4, SignPart.comingSoon].includes(state) && !withoutSignature.includes(type)
  if (!isAsked && !(state === SignPart.comingSoon && type === SignList.signature)) return false
  if (type === SignList.flash && state === 6) return false
  if (subType === SignPart.leaderToSign || subType === SignPart.leaderRejected) return false
  // The answer to a question settles it too.
  if (isReview(situation) && autoReview === 1) return false
  const isSignedInBackground =
    type === SignList.authorised || (type === SignList.signature && detail.mediaType === 5)
  return !isSignedInBackground || (detail.waitingSigning === true && backgroundSignStatus !== 0)
}

const withoutSignature: readonly number[] = [
  SignList.submitted,
  SignList.promulgation,
  SignList.assistantReview,
]

/** On the tablet the person's own state counts, on the phone that of the text. */
export const isRejectable = ({ detail }: Situation, layout: Layout) =>
  detail.rejectEnable &&
  detail.tabId !== SignList.flash &&
  isPending(layout === 'tablet' ? detail.stateSign : detail.state)

/** Whether there is more to do than to sign. */
export function showsMore(situation: Situation) {
  const { type, detail, backgroundSignStatus } = situation
  if (type === SignList.authorised) return detail.mediaType !== 5
  const isAtRest = detail.mediaType !== 5 || (backgroundSignStatus !== 0 && detail.waitingSigning === true)
  return (
    (canSignByList(situation) && isAtRest) ||
    (type !== SignList.signature && canRequestAdditional(situation)) ||
    isReview(situation)
  )
}

export const canOpenSwapFlashSign = ({ type, userProcessState }: Situation) =>
  isPending(userProcessState) && !withoutSwap.includes(type)

const withoutSwap: readonly number[] = [
  SignList.submitted,
  SignList.promulgation,
  SignList.review,
  SignList.flash,
]

/** The author may add signers as long as the text is on its way. 1002 is a form with signers of its own. */
export const canUpdateSigners = ({ type, userProcessState, detail }: Situation) =>
  type === SignList.submitted && userProcessState === 1 && detail.typeId !== 1002

export const signButtonLabel = ({ type, userProcessState }: Situation) =>
  signLabel(type, userProcessState) ?? 'sign_now'

/** What assistants say to their leader has another title than what leaders say. */
export function commentsTitle({ assistantComment, flashesSignAll }: SignInfoModel, reader: Reader) {
  const hasSigned = flashesSignAll.some((step) => step.empVhrId === reader.id && step.signatureType === 3)
  const isAssistant =
    reader.role === UserRoles.tl ||
    (reader.role === UserRoles.lddv &&
      reader.hasLeaders &&
      (!hasSigned || assistantComment.some(({ empVhrId }) => empVhrId === reader.id)))
  return isAssistant ? 'title_opinion_assistant' : 'management_comment'
}

interface Reader {
  readonly id: number
  readonly role: UserRoles
  readonly hasLeaders: boolean
}

/** 125 reads "2 giờ 5 phút". */
export function formatMinutesText(minutes: number) {
  const hours = Math.trunc(minutes / 60)
  const rest = ((minutes % 60) + 60) % 60
  if (hours < 1) return `${rest} phút`
  return rest ? `${hours} giờ ${rest} phút` : `${hours} giờ`
}
