import { type LocalNotification, LocalNotificationService } from '../../platform/LocalNotificationService'
import { registry } from '../../state/ServiceRegistry'
import { perSession, SessionStore } from '../../state/Session'
import { translate } from '../../ui_kit/texts/LanguageController'

/**
 * Shows a message that has just arrived, to its receiver only: whoever holds the device may be somebody else.
 * While nobody is signed in, one banner tells that there is something, but not what.
 */
export function showBanner(message: LocalNotification, receiver: Receiver) {
  const session = SessionStore.current
  const notifications = registry.get(LocalNotificationService)
  if (session.isOpen) {
    if (receiver !== 'everybody' && receiver !== session.user.employeeId) return
    shownIn(session).push({ message, receiver, close: notifications.show(message) })
    return
  }
  waiting.at(-1)?.close()
  const hint = { title: '', text: translate('message_waits'), payload: message.payload }
  waiting.push({ message, receiver, close: notifications.show(hint) })
}

/** When the session has expired: what its person has neither opened nor closed waits for the next sign-in. */
export function withdrawBanners() {
  for (const { message, receiver, close } of shownIn().splice(0)) {
    if (close()) showBanner(message, receiver)
  }
}

/** After a sign-in: what was meant for others is gone. */
export function showWaitingBanners() {
  waiting.at(-1)?.close()
  for (const { message, receiver } of waiting.splice(0)) showBanner(message, receiver)
}

/** One that was tapped opens, and needs no banner any more. Gives it, if there was one. */
export function forgetBanner(payload: string): LocalNotification | undefined {
  const isIt = ({ message }: Banner) => message.payload === payload
  const index = waiting.findIndex(isIt)
  if (index >= 0) return waiting.splice(index, 1)[0]?.message
  // Stays listed: another one that reads the same may still be shown, and has to go with the session.
  return shownIn().find(isIt)?.message
}

/** What a banner was about is done by now, without a tap on it. */
export function closeBanners(isDone: (payload: string) => boolean) {
  for (const { message, close } of shownIn()) if (isDone(message.payload)) close()
}

/** By the `employeeId`. */
type Receiver = number | 'everybody'

interface Banner {
  readonly message: LocalNotification
  readonly receiver: Receiver
  /** False when it had gone before. */
  close(): boolean
}

const waiting: Banner[] = []
const shownIn = perSession((session) => {
  const banners: Banner[] = []
  // The next person must not read them.
  session.own(() => {
    for (const { close } of banners) close()
  })
  return banners
})
