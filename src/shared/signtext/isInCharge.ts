import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { SignList } from '../../services/sign/SignList'
import { isPending } from './isPending'

/** Whether the text waits for this person. Null if that is unknown, because `pic` names groups or nobody. */
export function isInCharge({ tabId, stateSign, pic }: DetailSignModel, userId: number) {
  if (!isPending(stateSign)) return false
  if (onlyWhileTheirs.includes(tabId)) return true
  const people = pic.filter(({ typeProcess }) => typeProcess === 0)
  if (people.some(({ ids }) => ids.includes(userId))) return true
  return people.length > 0 && people.length === pic.length ? false : null
}

/** In these lists, a text that is still to be done always waits for the person, even if `pic` doesn't name them. */
const onlyWhileTheirs: readonly number[] = [SignList.promulgation, SignList.flash, SignList.authorised]

/** Whether the text still waits for the person in this list. After their step, it may wait for them in another one. */
export const isWaitingIn = (tabId: number, detail: DetailSignModel, userId: number) =>
  detail.tabId === tabId && isInCharge(detail, userId) !== false

/** Whether the text now waits for the person in another list, because they have finished with it in this one. */
export const hasMovedOn = (tabId: number, detail: DetailSignModel, userId: number) =>
  detail.tabId !== tabId && isInCharge(detail, userId) === true
