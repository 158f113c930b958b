import { LocalNotificationService } from '../../platform/LocalNotificationService'
import { PushService } from '../../platform/PushService'
import { registry } from '../../state/ServiceRegistry'
import { isTabletLayout } from '../../ui_kit/look/layout'
import { toasts } from '../../ui_kit/toasts/toasts'

/** Listens for push messages, and shows those that arrive while the application is open. */
export function receivePushMessages() {
  const notifications = registry.get(LocalNotificationService)
  notifications.init({
    show({ title, text, payload }) {
      let isTapped = false
      const onOpen = () => {
        // A double tap opens only one page.
        if (!isTapped) notifications.onNotificationTapped(payload)
        isTapped = true
      }
      // The banner stays until it is tapped. On phones it is at the bottom, because title, search and tabs are at the
      // top.
      const position = isTabletLayout() ? 'top' : 'bottom'
      const id = toasts.show({ look: 'notification', position, title, message: text, onOpen })
      return () => {
        const isShown = toasts.state.toasts.some((toast) => toast.id === id && !toast.isLeaving)
        toasts.close(id)
        return isShown
      }
    },
    tapped: async (payload) => (await loadHandlers()).onNotificationTapped(payload),
  })
  registry.get(PushService).onMessage(async (message) => (await loadHandlers()).handleRemoteMessage(message))
}

/** Loads the handlers one call after the other, so that messages that arrive together keep their order. */
export function loadHandlers() {
  const load = () => import('./handleRemoteMessage')
  const handlers = lastLoad.then(load, load)
  lastLoad = handlers
  return handlers
}

let lastLoad: Promise<unknown> = Promise.resolve()
