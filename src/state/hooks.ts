import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'
import type { Followed } from './StateController'

/** The controller of this screen: made with it, ended with it. */
export function useController<Controller extends { dispose(): void }>(make: () => Controller) {
  const [controller] = useState(make)
  useEffect(() => () => controller.dispose(), [controller])
  return controller
}

/** The present state, also of a controller that lives longer than the screen. */
export function useControllerState<State>(controller: Followed<State>): State {
  return useSyncExternalStore(controller.subscribe, () => controller.state)
}

/** Handles each notice of the controller once: toasts, closing the screen. */
export function useNotices<Notice>(
  controller: { onNotice(handler: (notice: Notice) => void): () => void },
  handle: (notice: Notice) => void,
) {
  const handler = useEffectEvent(handle)
  useEffect(() => controller.onNotice((notice) => handler(notice)), [controller])
}
