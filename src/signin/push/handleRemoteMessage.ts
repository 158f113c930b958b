import { Logger } from '../../platform/Logger'
import type { PushMessage } from '../../platform/PushService'
import { forgetBanner, showBanner } from './banners'
import { PushPayload } from './PushPayload'
import { storePushAndOpen } from './pendingNotification'

/** A message in front of the person is only shown: what it is about opens when they tap it. */
export async function handleRemoteMessage({ data, notification, arrival }: PushMessage) {
  const message = readPayload(data)
  if (arrival === 'foreground' && notification) {
    showBanner({ ...notification, payload: JSON.stringify(data) }, message?.receiverId || 'everybody')
  }
  Logger.debug('PushService', arrival, message?.with({ challenge: '***', traceId: '***' }).toJson())
  if (message && arrival !== 'foreground') {
    await storePushAndOpen(message, { restarts: arrival === 'initial' })
  }
}

/** The payload is the data of the message that the notification showed. */
export async function onNotificationTapped(payload: string) {
  forgetBanner(payload)
  const message = readPayload(JSON.parse(payload))
  if (message) await storePushAndOpen(message)
}

/** Some messages are about nothing that opens. One that can't be read fails. */
const readPayload = ({ body }: PushMessage['data']) => (body ? PushPayload.fromJsonString(body) : null)
