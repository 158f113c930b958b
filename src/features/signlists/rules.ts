import type { SignListPart, SignListSearch } from '../../services/sign/signListRequest'
import type { Session } from '../../state/Session'

/** Texts are ticked where they wait for a signature, a review or a check of their form. */
export const canSelect = ({ tabId, states }: SignListPart) => states[0] === { 1: -10, 3: 10, 4: 0 }[tabId]

/** The bank can't be told of an area or a form, and would sign what the filter hides. */
export const canSignAll = (
  { tabId, states, filter }: Omit<SignListSearch, 'keyword'>,
  { user, isSignUq }: Signer,
) =>
  tabId === 7 &&
  states[0] === -10 &&
  filter.areaId === null &&
  filter.typeId === null &&
  user.isApprovalAll &&
  isSignUq

type Signer = Pick<Session, 'user' | 'isSignUq'>
