import { Logger } from '../../platform/Logger'
import type { PushMessage } from '../../platform/PushService'
import { receiverOf } from '../../platform/push/receiverOf'
import { closeBanners, forgetBanner, showBanner } from './banners'
import { PushPayload } from './PushPayload'
import { storePushAndOpen } from './pendingNotification'

/** A message in front of the person is only shown: what it is about opens when they tap it. */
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

/** The payload is the data of the message that the notification showed. */
export async function onNotificationTapped(payload: string) {
  const banner = forgetBanner(payload) ?? { title: '', text: '', payload }
  const message = readPayload(JSON.parse(payload))
  if (message) await storePushAndOpen(message, banner)
}

/** A request to sign or to seal has been answered. */
export const requestAnswered = (traceId: string) =>
  closeBanners((payload) => {
    try {
      return readPayload(JSON.parse(payload))?.traceId === traceId
    } catch {
      // Another banner, of a newer kind.
      return false
    }
  })

/** Some messages are about nothing that opens. One that can't be read fails. */
const readPayload = ({ body }: PushMessage['data']) => (body ? PushPayload.fromJsonString(body) : null)
