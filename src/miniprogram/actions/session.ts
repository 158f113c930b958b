import { SessionStore, TokenReply } from '../../state/Session'
import type { MiniAppHost } from '../host/MiniAppHost'

/** Whoever types stops, and the on-screen keyboard closes. */
export function hideKeyboard({ stage }: MiniAppHost) {
  if (stage.isInFront && document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** The message "get_access_token": the mini-program has renewed the tokens of the person it was started for. */
export function takeTokens({ session }: MiniAppHost, { accessToken }: { accessToken: string }) {
  const reply = TokenReply.fromJsonString(accessToken)
  if (session !== SessionStore.current) return
  session.setTokens(reply)
  session.watcher.restart()
}
