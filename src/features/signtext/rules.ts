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

/** A text, the list in which the person has it (`type`), and the part of that list (`subType`). */
export interface ShownText {
  readonly detail: DetailSignModel
  readonly type: number
  readonly subType: number | null
}

/**
 * The list in which a person has a text, the part of that list, and what the person has done with the text. Unknown
 * values are null until the text loads.
 */
export interface TextPlace {
  readonly type: number | null
  readonly subType: number | null
  /** 0: nothing yet, 1: submitted, 2: rejected, 4: signed or promulgated. */
  readonly userProcessState: number | null
}

/**
 * Returns the list in which the person has the text now, and their state there. If it is their turn, the text names the
 * list. Otherwise it is the list from which they opened the text. If it is somebody else's turn, the state is 4,
 * because there is nothing to do.
 */
export function placeNow(former: TextPlace, detail: DetailSignModel, userId: number) {
  const { tabId, stateSign } = detail
  const { subType } = former
  const type = former.type ?? tabId
  // Texts in the list of the author stay in that list.
  if (type === SignList.submitted) return { type, subType, userProcessState: detail.state }
  /** Null if it is unknown whose turn it is. */
  const isTheirTurn = isInCharge(detail, userId)
  if (isTheirTurn) return { type: tabId, subType: partsToDo[tabId] ?? null, userProcessState: stateSign }
  const ownState = type === tabId ? stateSign : former.userProcessState
  const isDone = ownState !== null && !isPending(ownState)
  if (isDone) {
    return { type, subType: subType === SignPart.comingSoon ? null : subType, userProcessState: ownState }
  }
  const isOthersTurn = isTheirTurn === false && type !== SignList.assistantReview
  return { type, subType, userProcessState: isOthersTurn ? 4 : stateSign }
}

/**
 * Whether the text has left the part of the list from which people have opened it. `now` is the `userProcessState` that
 * has just loaded. Only checks texts that people have written themselves, and texts that waited for them.
 */
export function hasLeft({ type, subType, userProcessState: former }: TextPlace, now: number) {
  if (former === null) return false
  if (type === SignList.submitted) return former !== now
  return (partsToDo[type ?? -1] ?? subType) === subType && isPending(former) && !isPending(now)
}

/** The part of each list that contains the texts waiting for the person. */
const partsToDo: Readonly<Record<number, number>> = {
  [SignList.signature]: SignPart.toSign,
  [SignList.review]: SignPart.toReview,
}

/** Everything that decides which actions the person has for a text now. */
export interface Situation extends ShownText {
  /** What the person has done with the text: 0 means nothing yet, 1 submitted, 2 rejected, 4 signed or promulgated. */
  readonly userProcessState: number
  readonly userId: number
  /** The steps of the signers, and the requests for papers. Null until they have loaded. */
  readonly approvals: readonly WebSignStep[] | null
  readonly requests: readonly AdditionalRequestEntry[] | null
  /** The question to the person, and whether they have opened the text from a list of such questions. */
  readonly question: Question | null
  readonly isForOpinion: boolean
  readonly autoReview: number | null
  /** The status of signatures in the background: 0 while some are running, null if none are known. */
  readonly backgroundSignStatus: number | null
}

export interface Question {
  readonly textSignNextId: number
  readonly askOpinion: string
}

/** The person's own step. They may be able to correct its comment. */
export const ownStep = ({ approvals, userId }: Situation) =>
  approvals?.find(({ empVhrId }) => empVhrId === userId)

/** Whether an assistant has to review the text. */
export const isReview = ({ type, subType, detail }: Situation) =>
  type === SignList.review && detail.stateSign === 0 && inReview.includes(subType ?? 0)

const inReview = [SignPart.toReview, 70, 80, SignPart.papersMissing, SignPart.papersAdded]

/** Returns what the person has to do with the text now. Each purpose has its own actions. */
export function purposeOf(situation: Situation): Purpose | null {
  const { type, subType, userProcessState, detail, question, isForOpinion } = situation
  if (subType === SignPart.comingSoon) return 'reminder'
  // People who have opened the text to answer a question do that first. Others first complete their own step.
  if (question && (isForOpinion || !isPending(userProcessState))) return 'opinion'
  // After promulgating a text, people can't do it again before the text has reloaded.
  if (type === SignList.promulgation && detail.state === 3) {
    return isPending(userProcessState) ? 'promulgation' : null
  }
  return isOfOpinions(subType) ? null : 'signature'
}

/** Whether this part of a list holds questions to the person, open or answered. */
export const isOfOpinions = (part: number | null | undefined) =>
  part === SignPart.opinionAsked || part === SignPart.opinionGiven

type Purpose = 'reminder' | 'promulgation' | 'opinion' | 'signature'

/** Whether people can ask for further papers. They can't while their first request is open. */
export function canRequestAdditional({ type, detail, requests, userId }: Situation) {
  if (withoutRequests.includes(type) || detail.stateSign !== 0 || detail.isOldLeader) return false
  const hasLoaded = requests !== null
  return hasLoaded && !requests.some(({ status, employeeId }) => status === 1 && employeeId === userId)
}

const withoutRequests: readonly number[] = [
  SignList.submitted,
  SignList.promulgation,
  SignList.formCheck,
  SignList.authorised,
]

/** Whether the text's list allows other actions besides signing and rejecting. */
export function canSignByList(situation: Situation) {
  const { type, userProcessState: state, backgroundSignStatus } = situation
  if (type === SignList.submitted) return state === 1
  if (type === SignList.signature) return isOpenToSign(state)
  if (type === SignList.authorised) return isOpenToSign(state) && backgroundSignStatus !== 0
  // The other lists in `SignList` allow no such actions. Unknown lists allow them.
  return (type < 0 || type > 7) && isPending(state)
}

const isOpenToSign = (state: number) => ![2, 3, 4, 8, SignPart.comingSoon].includes(state)

/** Whether the person can sign or reject the text now. */
export function showsSignGroup(situation: Situation) {
  const { type, subType, userProcessState: state, autoReview, detail } = situation
  const isSigned = state === 4
  const isToSign =
    state === SignPart.comingSoon ? type === SignList.signature : !withoutSignature.includes(type)
  if (isSigned || !isToSign) return false
  if (type === SignList.flash && state === 6) return false
  if (subType === SignPart.leaderToSign || subType === SignPart.leaderRejected) return false
  // If `autoReview` is 1, the opinions that the assistant has asked for also complete the review.
  if (isReview(situation) && autoReview === 1) return false
  const isForBackground =
    type === SignList.authorised || (type === SignList.signature && detail.mediaType === 5)
  return !isForBackground || canSignInBackground(situation)
}

/** Whether the bank can sign the text in the background. It can't while it signs other texts there. */
const canSignInBackground = ({ detail, backgroundSignStatus }: Situation) =>
  detail.waitingSigning === true && backgroundSignStatus !== 0

const withoutSignature: readonly number[] = [
  SignList.submitted,
  SignList.promulgation,
  SignList.assistantReview,
]

/** Whether the person can reject the text. Tablets check the person's own state, phones the state of the text. */
export const isRejectable = ({ detail }: Situation, layout: Layout) =>
  detail.rejectEnable &&
  detail.tabId !== SignList.flash &&
  isPending(layout === 'tablet' ? detail.stateSign : detail.state)

/**
 * Whether the text can have other actions besides signing and rejecting, such as a request for papers. Each of these
 * actions also has a condition of its own.
 */
export function showsMore(situation: Situation) {
  const { type, detail } = situation
  const isForBackground = detail.mediaType === 5
  if (type === SignList.authorised) return !isForBackground
  const isAllowed = canSignByList(situation) && (!isForBackground || canSignInBackground(situation))
  const canRequest = type !== SignList.signature && canRequestAdditional(situation)
  return isAllowed || canRequest || isReview(situation)
}

export const canOpenSwapFlashSign = ({ type, userProcessState }: Situation) =>
  isPending(userProcessState) && !withoutSwap.includes(type)

const withoutSwap: readonly number[] = [
  SignList.submitted,
  SignList.promulgation,
  SignList.review,
  SignList.flash,
]

/** Authors can add signers while the text is being signed. Texts of form 1002 have fixed signers. */
export const canUpdateSigners = ({ type, userProcessState, detail }: Situation) =>
  type === SignList.submitted && userProcessState === 1 && detail.typeId !== 1002

export const signButtonLabel = ({ type, userProcessState }: Situation) =>
  signLabel(type, userProcessState) ?? 'sign_now'

/** Returns the title of the comments. Assistants see a different title than all others. */
export function commentsTitle({ assistantComment, flashesSignAll }: SignInfoModel, reader: Reader) {
  const hasSigned = flashesSignAll.some((step) => step.empVhrId === reader.id && step.signatureType === 3)
  const hasCommented = assistantComment.some(({ empVhrId }) => empVhrId === reader.id)
  const isAssistingLeader = reader.role === UserRoles.lddv && reader.hasLeaders
  const isAssistant = reader.role === UserRoles.tl || (isAssistingLeader && (hasCommented || !hasSigned))
  return isAssistant ? 'title_opinion_assistant' : 'management_comment'
}

interface Reader {
  readonly id: number
  readonly role: UserRoles
  readonly hasLeaders: boolean
}

/** Converts 125 to "2 giờ 5 phút", for example. */
export function formatMinutesText(minutes: number) {
  const hours = Math.trunc(minutes / 60)
  const rest = ((minutes % 60) + 60) % 60
  if (hours < 1) return `${rest} phút`
  return rest ? `${hours} giờ ${rest} phút` : `${hours} giờ`
}
