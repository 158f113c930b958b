import { SessionStore } from '../../../state/Session'
import { navigation } from '../../../ui_kit/navigator/NavigationService'

/**
 * Returns a function that opens a list of texts to sign, filtered by this status. Undefined if the person has no such
 * list.
 */
export function signListOpener(listKind: number, status: number) {
  const hasList = SessionStore.current.user.tabList.some(({ id }) => id === listKind)
  return hasList ? () => navigation.goTo('/signList', { listKind, statuses: [status] }) : undefined
}
