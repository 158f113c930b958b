import { SignList, SignPart } from '../../services/sign/SignList'
import type { SignListPart, SignListSearch } from '../../services/sign/signListRequest'
import type { Session } from '../../state/Session'

/** People can tick texts that wait for a signature, a review or a check of their form. */
export const canSelect = ({ tabId, states }: SignListPart) => states[0] === waiting[tabId]

const waiting: Readonly<Record<number, number>> = {
  [SignList.signature]: SignPart.toSign,
  [SignList.review]: SignPart.toReview,
  [SignList.formCheck]: 0,
}

/**
 * Whether people can sign the whole list. The filters for area and form must be empty: the bank ignores them, and would
 * sign hidden texts, too.
 */
export const canSignAll = (
  { tabId, states, filter }: Omit<SignListSearch, 'keyword'>,
  { user, isSignUq }: Signer,
) =>
  tabId === SignList.authorised &&
  states[0] === SignPart.toSign &&
  filter.areaId === null &&
  filter.typeId === null &&
  user.isApprovalAll &&
  isSignUq

type Signer = Pick<Session, 'user' | 'isSignUq'>
