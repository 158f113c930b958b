import type { SignListSearch } from '../../services/sign/signListRequest'
import type { Session } from '../../state/Session'
import type { Layout } from '../../ui_kit/look/layout'
import { navigation } from '../../ui_kit/navigator/NavigationService'

/** Texts are ticked where they wait for a signature, a review or a check of their form. */
export const canSelect = ({ tabId, states }: SignListSearch, layout: Layout) =>
  states[0] === { 1: -10, 3: 10, 4: 0 }[tabId] &&
  navigation.has(layout === 'tablet' ? 'SignAllSheetHost' : 'SignAllSheet')

/** The bank can't be told of an area or a form, and would sign what the filter hides. */
export const canSignAll = ({ tabId, states, filter }: SignListSearch, { user, isSignUq }: Signer) =>
  tabId === 7 &&
  states[0] === -10 &&
  filter.areaId === null &&
  filter.typeId === null &&
  user.isApprovalAll &&
  isSignUq &&
  navigation.has('SignDialog')

type Signer = Pick<Session, 'user' | 'isSignUq'>
