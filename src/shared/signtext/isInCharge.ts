import type { DetailSignModel } from '../../services/sign/DetailSignModel'
import { isPending } from './isPending'

/** Whether it is this person's turn. Null where the text doesn't tell: it names groups, or nobody. */
export function isInCharge({ pic }: DetailSignModel, userId: number) {
  const people = pic.filter(({ typeProcess }) => typeProcess === 0)
  if (people.some(({ ids }) => ids.includes(userId))) return true
  return people.length > 0 && people.length === pic.length ? false : null
}

/** Whether a text still waits for the person in this list. Its next step may be the person's, too, in another one. */
export const isWaitingIn = (tabId: number, detail: DetailSignModel, userId: number) =>
  detail.tabId === tabId && isPending(detail.stateSign) && isInCharge(detail, userId) !== false

/** Whether it waits for the person in another list by now: what was to be done in this one is done. */
export const hasMovedOn = (tabId: number, detail: DetailSignModel, userId: number) =>
  detail.tabId !== tabId && isPending(detail.stateSign) && isInCharge(detail, userId) === true
