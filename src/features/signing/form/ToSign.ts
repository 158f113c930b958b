import { equal } from '../../../models/equality'
import type { DetailSignModel } from '../../../services/sign/DetailSignModel'
import type { SignConfiguration, SignOptionChoice } from '../../../services/sign/SignConfiguration'
import { SignList, SignPart } from '../../../services/sign/SignList'
import type { ListToSign, TextsToSign } from '../../../shared/signlists/TextsToSign'
import { isPending } from '../../../shared/signtext/isPending'
import { signLabel } from '../../../shared/signtext/signLabel'
import type { TextToSign } from '../../../shared/signtext/TextToOpen'
import type { Layout } from '../../../ui_kit/look/layout'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { SignType, waysToSign } from './waysToSign'

/** One text, ticked ones, or all that a list shows. */
export type ToSign = TextToSign | TextsToSign | ListToSign

export const isRejection = (toSign: ToSign) => 'isReject' in toSign && toSign.isReject === true

/** Of a whole list nobody knows them. */
export function textIdsOf(toSign: ToSign): readonly number[] {
  if ('detail' in toSign) return [toSign.detail.textId]
  return 'textIds' in toSign ? toSign.textIds : []
}

export function titleOf(toSign: TextToSign | ListToSign): TextKey {
  if (isRejection(toSign)) return 'search' in toSign ? 'reject_all' : 'reject'
  return 'search' in toSign ? 'sign_all_popup' : 'sign_electric'
}

/** What the main button says. Null where there is nothing left to confirm. */
export function confirmLabelOf(toSign: ToSign, layout: Layout): TextKey | null {
  if (!('detail' in toSign)) return isRejection(toSign) ? 'reject_all' : 'sign_all'
  const { detail, type, userProcessState, isReject } = toSign
  if (isReject) return 'reject'
  const isTablet = layout === 'tablet'
  if ([4, SignPart.comingSoon].includes(isTablet ? detail.stateSign : detail.state)) return null
  return signLabel(type, isTablet ? detail.stateSign : userProcessState) ?? 'confirm'
}

/** Who signs last can reject the text in the form for its signature. There the first answer goes without saying. */
export function canRejectHere(toSign: ToSign, layout: Layout, userId: number) {
  if (!('detail' in toSign) || toSign.isReject || toSign.type !== SignList.signature) return false
  const { rejectEnable, signFinalEmp, state, stateSign, tabId } = toSign.detail
  if (signFinalEmp?.employeeId !== userId) return false
  return layout === 'phone'
    ? rejectEnable && isPending(state) && tabId !== SignList.flash
    : isPending(stateSign) && (rejectEnable || tabId === SignList.flash)
}

/** What the signer of such a text may answer: the kind of the text tells more than its area. */
export function answersFor(
  configurations: readonly SignConfiguration[],
  { typeId, areaId }: DetailSignModel,
): readonly SignOptionChoice[] {
  const matchOf = (each: SignConfiguration) =>
    (each.signType === typeId ? 2 : 0) + (each.areaId === areaId ? 1 : 0)
  const best = Math.max(...configurations.map(matchOf))
  const chosen = configurations.find((each) => (best > 0 ? matchOf(each) === best : !each.signType))
  return chosen?.signOption ?? []
}

/** After a new sign-in the answers are others that say the same. */
export const chosenAmong = (answers: readonly SignOptionChoice[], chosen: SignOptionChoice | null) =>
  answers.find((answer) => equal(answer, chosen)) ?? null

/** The way that the person chose last, or the first one where the text can't be signed so; null where there is none. */
export function wayFor(toSign: ToSign, chosen: number, found: readonly number[]) {
  const allowed = allowedWays(toSign, found)
  return allowed.includes(chosen) ? chosen : (allowed[0] ?? null)
}

/** The numbers of the ways in which it can be signed. `found` are those that the service takes for a text. */
export function allowedWays(toSign: ToSign, found: readonly number[]): readonly number[] {
  const { signRemote, intrustCA, viettelCloudCA } = SignType
  const possible = (...ways: readonly number[]) => offeredWays().filter((way) => ways.includes(way))
  if ('search' in toSign) return possible(signRemote, intrustCA)
  if ('textIds' in toSign) {
    return possible(viettelCloudCA, intrustCA, ...(canSignRemotely(toSign) ? [signRemote] : []))
  }
  const allow = (ways: readonly number[], way: number) => ways.length === 0 || ways.includes(way)
  return offeredWays().filter((way) => allow(toSign.requestCaTypes, way) && allow(found, way))
}

const offeredWays = () => waysToSign().map(({ signType }) => signType)

/** Whether the bank's own authority signs all of the ticked texts. */
export const canSignRemotely = ({ signType }: TextsToSign) => signType < 1

/** What is chosen before the person chooses. `remembered` is how they signed a text last. */
export function firstWay(toSign: ToSign, remembered: number): number {
  if ('search' in toSign) return SignType.signRemote
  if ('textIds' in toSign) return SignType.viettelCloudCA
  return remembered === -1 ? SignType.signNormal : remembered
}
