import { Logger } from '../../platform/Logger'
import type { PushMessage } from '../../platform/PushService'
import { receiverOf } from '../../platform/push/receiverOf'
import { closeBanners, forgetBanner, showBanner } from './banners'
import { PushPayload } from './PushPayload'
import { storePushAndOpen } from './pendingNotification'

/**
 * Shows a banner for a push message that arrives while people use the application. A message that people have tapped
 * outside the application opens at once.
 */
export async function handleRemoteMessage({ data, notification, arrival }: PushMessage) {
  const receiver = receiverOf(data) || 'everybody'
  if (arrival === 'foreground' && notification && receiver !== 'nobody') {
    showBanner({ ...notification, payload: JSON.stringify(data) }, receiver)
  }
  const message = readPayload(data)
  Logger.debug('PushService', arrival, message?.with({ challenge: '***', traceId: '***' }).toJson())
  if (message && arrival !== 'foreground' && receiver !== 'nobody') {
    const { title, content: text } = message
    const banner = { title, text, payload: JSON.stringify(data) }
    await storePushAndOpen(message, banner, { restarts: arrival === 'initial' })
  }
}

/** Called when a banner is tapped. `payload` is the JSON text of the message's data. */
export async function onNotificationTapped(payload: string) {
  const banner = forgetBanner(payload) ?? { title: '', text: '', payload }
  const message = readPayload(JSON.parse(payload))
  if (message) await storePushAndOpen(message, banner)
}

/** Closes the banner of a request to sign or seal that has been answered. */
export const requestAnswered = (traceId: string) =>
  closeBanners((payload) => {
    try {
      return readPayload(JSON.parse(payload))?.traceId === traceId
    } catch {
      // This version can't read the message, so it isn't the answered request.
      return false
    }
  })

/** Returns null for a message that opens nothing. Throws an error if the message can't be read. */
const readPayload = ({ body }: PushMessage['data']) => (body ? PushPayload.fromJsonString(body) : null)
