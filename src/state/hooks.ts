import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import type { Followed } from './StateController'

/**
 * The controller of this screen: made with it, ended with it. `start` sends its first event when the screen
 * stands.
 *
 *   const areas = useController(() => new AreaController(), (areas) => areas.loadRequested())
 */
export function useController<Controller extends { dispose(): void }>(
  make: () => Controller,
  start?: (controller: Controller) => unknown,
) {
  const [controller] = useState(make)
  const life = useRef<'new' | 'shown' | 'left'>('new')
  const begin = useEffectEvent(() => start?.(controller))
  useEffect(() => {
    if (life.current === 'new') begin()
    life.current = 'shown'
    return () => {
      life.current = 'left'
      // A hot reload takes effects down and up again at once, though the screen stays.
      queueMicrotask(() => life.current === 'left' && controller.dispose())
    }
  }, [controller])
  return controller
}

/** The present state, also of a controller that lives longer than the screen. */
export function useControllerState<State>(controller: Followed<State>): State {
  return useSyncExternalStore(
    controller.subscribe,
    () => controller.state,
    () => controller.state,
  )
}

/** Handles each notice of the controller once: toasts, closing the screen. */
export function useNotices<Notice>(
  controller: { onNotice(handler: (notice: Notice) => void): () => void },
  handle: (notice: Notice) => void,
) {
  const handler = useEffectEvent(handle)
  useEffect(() => controller.onNotice((notice) => handler(notice)), [controller])
}
