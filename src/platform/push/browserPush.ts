import type { PushClient, PushMessage } from '../PushService'
import { only, type PushNews, pushReceiver, tappedPush } from './pushMail'

/** The push service of a browser. A worker receives the messages, and passes them to the page or shows them. */
export const browserPush: PushClient = {
  permission: () => Notification.permission,
  requestPermission: () => Notification.requestPermission(),
  getToken: async () => (await import('./fetchPushToken')).fetchPushToken(),

  listen(receive) {
    navigator.serviceWorker.addEventListener('message', async ({ data, ports: [answer] }) => {
      const news: PushNews = data
      answer?.postMessage(true)
      if (news.kind === 'received') receive({ ...news.message, arrival: 'foreground' })
      const tapped = news.kind === 'tapped' && (await takeTapped('opened'))
      if (tapped) receive(tapped)
    })
  },
  getInitialMessage: () => takeTapped('initial'),

  async belongsTo(receiver) {
    const former = (await pushReceiver.get(only))?.employeeId
    // If the new receiver can't be stored, delete the old one, so that no content is shown to anybody.
    await pushReceiver.put(only, receiver).catch(() => pushReceiver.delete(only))
    if (!former || former === receiver.employeeId) return
    const registration = await navigator.serviceWorker.getRegistration()
    for (const notification of (await registration?.getNotifications()) ?? []) {
      // Close notifications of the former person, which nobody else may read.
      if (notification.body !== receiver.hint) notification.close()
    }
  },
}

async function takeTapped(arrival: PushMessage['arrival']): Promise<PushMessage | null> {
  const data = await tappedPush.get(only)
  await tappedPush.delete(only)
  return data ? { data, arrival } : null
}
