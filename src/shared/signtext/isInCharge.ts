import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { SignList } from '../../services/sign/SignList'
import { isPending } from './isPending'

/** Whether the text waits for this person. Null where it doesn't tell: it names groups, or nobody. */
export function isInCharge({ tabId, stateSign, pic }: DetailSignModel, userId: number) {
  if (!isPending(stateSign)) return false
  if (onlyWhileTheirs.includes(tabId)) return true
  const people = pic.filter(({ typeProcess }) => typeProcess === 0)
  if (people.some(({ ids }) => ids.includes(userId))) return true
  return people.length > 0 && people.length === pic.length ? false : null
}

/** Whoever has a text to do in these lists is in charge, though not every bank names them beside its signer. */
const onlyWhileTheirs: readonly number[] = [SignList.promulgation, SignList.flash, SignList.authorised]

/** Whether a text still waits for the person in this list. Its next step may be the person's, too, in another one. */
export const isWaitingIn = (tabId: number, detail: DetailSignModel, userId: number) =>
  detail.tabId === tabId && isInCharge(detail, userId) !== false

/** Whether it waits for the person in another list by now: what was to be done in this one is done. */
export const hasMovedOn = (tabId: number, detail: DetailSignModel, userId: number) =>
  detail.tabId !== tabId && isInCharge(detail, userId) === true
