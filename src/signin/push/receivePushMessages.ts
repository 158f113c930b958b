import { LocalNotificationService } from '../../platform/LocalNotificationService'
import { PushService } from '../../platform/PushService'
import { registry } from '../../state/ServiceRegistry'
import { toasts } from '../../ui_kit/toasts/toasts'

/** Listens for push messages, and draws those that arrive while the application is open. */
export function receivePushMessages() {
  const notifications = registry.get(LocalNotificationService)
  notifications.init({
    show({ title, text, payload }) {
      let isTapped = false
      const onOpen = () => {
        // A double tap opens one page.
        if (!isTapped) notifications.onNotificationTapped(payload)
        isTapped = true
      }
      toasts.show({ look: 'notification', title, message: text, onOpen })
    },
    tapped: async (payload) => (await loadHandlers()).onNotificationTapped(payload),
  })
  registry.get(PushService).onMessage(async (message) => (await loadHandlers()).handleRemoteMessage(message))
}

const loadHandlers = () => import('./handleRemoteMessage')
