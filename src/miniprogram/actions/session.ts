import { SessionStore, TokenReply } from '../../state/Session'
import type { MiniAppHost } from '../host/MiniAppHost'

/** Takes the focus out of the text field, which closes the on-screen keyboard. */
export function hideKeyboard({ stage }: MiniAppHost) {
  if (stage.isInFront && document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** Handles the message "get_access_token": the mini-program has renewed the tokens of the signed-in person. */
export function takeTokens({ session }: MiniAppHost, { accessToken }: { accessToken: string }) {
  const reply = TokenReply.fromJsonString(accessToken)
  if (session !== SessionStore.current) return
  session.setTokens(reply)
  session.watcher.restart()
}
