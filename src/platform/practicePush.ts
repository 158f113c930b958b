import { envValue } from './configuration'
import type { PushClient, PushMessage } from './PushService'
import { practiceDevice } from './practiceDevice'

/** Push messages from the practice bank, which sends them to every open page. */
export const practicePush: PushClient = {
  permission: () => (practiceDevice.allowsNotifications ? 'granted' : 'denied'),
  requestPermission: async () => {},
  getToken: async () => practiceDevice.pushToken,
  listen(receive) {
    const messages = new EventSource(`${envValue('PRACTICE_BANK')}/practice/pushes`)
    messages.onmessage = ({ data: text }) => {
      const data: PushMessage['data'] = JSON.parse(text)
      receive({ data, notification: notificationOf(data), arrival: 'foreground' })
    }
  },
  getInitialMessage: async () => null,
  belongsTo: async () => {},
}

/**
 * Returns the visible texts of a message, which are a part of its data here. A real push service receives them
 * separately.
 */
function notificationOf({ body }: PushMessage['data']) {
  if (!body) return undefined
  const { title = '', content = '' } = JSON.parse(body)
  return { title, text: content }
}
