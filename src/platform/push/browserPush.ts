import type { PushClient, PushMessage } from '../PushService'
import { only, type PushNews, pushReceiver, tappedPush } from './pushMail'

/** Push messages by way of the browser. A worker receives them, and hands them over or shows them. */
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
    // Where there is no room for the new one, nobody reads anything.
    await pushReceiver.put(only, receiver).catch(() => pushReceiver.delete(only))
    if (!former || former === receiver.employeeId) return
    const registration = await navigator.serviceWorker.getRegistration()
    for (const notification of (await registration?.getNotifications()) ?? []) {
      // What the device still shows of the former person is nobody else's business.
      if (notification.body !== receiver.hint) notification.close()
    }
  },
}

async function takeTapped(arrival: PushMessage['arrival']): Promise<PushMessage | null> {
  const data = await tappedPush.get(only)
  await tappedPush.delete(only)
  return data ? { data, arrival } : null
}
