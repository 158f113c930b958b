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

export type ToSign = TextToSign | TextsToSign | ListToSign

export const isRejection = (toSign: ToSign) => 'isReject' in toSign && toSign.isReject === true

/** Empty for a whole list, because its ids are unknown. */
export function textIdsOf(toSign: ToSign): readonly number[] {
  if ('detail' in toSign) return [toSign.detail.textId]
  return 'textIds' in toSign ? toSign.textIds : []
}

export function titleOf(toSign: TextToSign | ListToSign): TextKey {
  if (isRejection(toSign)) return 'search' in toSign ? 'reject_all' : 'reject'
  return 'search' in toSign ? 'sign_all_popup' : 'sign_electric'
}

/** Returns the label of the main button. Null if there is nothing left to confirm. */
export function confirmLabelOf(toSign: ToSign, layout: Layout): TextKey | null {
  if (!('detail' in toSign)) return isRejection(toSign) ? 'reject_all' : 'sign_all'
  const { detail, type, userProcessState, isReject } = toSign
  if (isReject) return 'reject'
  const isTablet = layout === 'tablet'
  if ([4, SignPart.comingSoon].includes(isTablet ? detail.stateSign : detail.state)) return null
  return signLabel(type, isTablet ? detail.stateSign : userProcessState) ?? 'confirm'
}

/**
 * Whether the form for signing a text also has a button to reject it. Only the last signer has this button. The form
 * then shows no answers to choose from, and a signature is sent with the first answer.
 */
export function canRejectHere(toSign: ToSign, layout: Layout, userId: number) {
  if (!('detail' in toSign) || toSign.isReject || toSign.type !== SignList.signature) return false
  const { rejectEnable, signFinalEmp, state, stateSign, tabId } = toSign.detail
  if (signFinalEmp?.employeeId !== userId) return false
  const isToInitial = tabId === SignList.flash
  if (layout === 'phone') return isPending(state) && rejectEnable && !isToInitial
  return isPending(stateSign) && (rejectEnable || isToInitial)
}

/**
 * Returns the answers from which the signer can choose. They depend on the text's type and area, and the type counts
 * more.
 */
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

/** Finds the chosen answer by its content, because the answers are loaded again after a new sign-in. */
export const chosenAmong = (answers: readonly SignOptionChoice[], chosen: SignOptionChoice | null) =>
  answers.find((answer) => equal(answer, chosen)) ?? null

/**
 * Returns the chosen way to sign, or the first possible one if the text doesn't allow it. Null if no way is possible.
 */
export function wayFor(toSign: ToSign, chosen: number, found: readonly number[]) {
  const allowed = allowedWays(toSign, found)
  return allowed.includes(chosen) ? chosen : (allowed[0] ?? null)
}

/** Returns the `SignType` of each possible way to sign. `found` are those that the service accepts for a text. */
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

/** Whether all ticked texts can be signed with the bank's own authority. */
export const canSignRemotely = ({ signType }: TextsToSign) => signType < 1

/** Returns the way that is chosen at first. `remembered` is the last choice of the person, or -1 if there is none. */
export function firstWay(toSign: ToSign, remembered: number): number {
  if ('search' in toSign) return SignType.signRemote
  if ('textIds' in toSign) return SignType.viettelCloudCA
  return remembered === -1 ? SignType.signNormal : remembered
}
