import { type LocalNotification, LocalNotificationService } from '../../platform/LocalNotificationService'
import { registry } from '../../state/ServiceRegistry'
import { perSession, SessionStore } from '../../state/Session'
import { translate } from '../../ui_kit/texts/LanguageController'

/**
 * Shows a message that has just arrived, but only to its receiver: somebody else may hold the device. While nobody is
 * signed in, a single banner says that a message is waiting, without its content.
 */
export function showBanner(message: LocalNotification, receiver: Receiver) {
  const session = SessionStore.current
  const notifications = registry.get(LocalNotificationService)
  if (session.isOpen) {
    const { employeeId } = session.user
    if (receiver !== 'everybody' && receiver !== employeeId) return
    // If the session expires, the message returns only for this person, even if it was for everybody.
    shownIn(session).push({ message, receiver: employeeId, close: notifications.show(message) })
    return
  }
  waiting.at(-1)?.close()
  const hint = { title: '', text: translate('message_waits'), payload: message.payload }
  waiting.push({ message, receiver, close: notifications.show(hint) })
}

/**
 * Hides all banners after the session has expired. Those that the person has neither opened nor closed return after the
 * next sign-in.
 */
export function withdrawBanners() {
  for (const { message, receiver, close } of shownIn().splice(0)) {
    if (close()) showBanner(message, receiver)
  }
}

/**
 * Called after a sign-in. Shows the messages that have arrived while nobody was signed in, except those for other
 * people.
 */
export function showWaitingBanners() {
  waiting.at(-1)?.close()
  for (const { message, receiver } of waiting.splice(0)) showBanner(message, receiver)
}

/** Called for a tapped message, which no longer has to wait. Returns the message, if there was a banner for it. */
export function forgetBanner(payload: string): LocalNotification | undefined {
  const isIt = ({ message }: Banner) => message.payload === payload
  const index = waiting.findIndex(isIt)
  if (index >= 0) return waiting.splice(index, 1)[0]?.message
  // Keep the banner in the list: a second one with the same content may still be open, and must close with the session.
  return shownIn().find(isIt)?.message
}

/** Closes banners that nobody has tapped, if their task is already done. */
export function closeBanners(isDone: (payload: string) => boolean) {
  for (const { message, close } of shownIn()) if (isDone(message.payload)) close()
}

/** The `employeeId` of the receiver. */
type Receiver = number | 'everybody'

interface Banner {
  readonly message: LocalNotification
  readonly receiver: Receiver
  /** Returns false if the banner was closed before. */
  close(): boolean
}

const waiting: Banner[] = []
const shownIn = perSession((session) => {
  const banners: Banner[] = []
  // The next person must not see these banners.
  session.own(() => {
    for (const { close } of banners) close()
  })
  return banners
})
