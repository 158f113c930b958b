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
  const life = useRef<'new' | 'shown' | 'left'>('new')
  const [controller] = useState(() => {
    const made = make()
    unseen.add(made)
    globalThis.window?.setTimeout(() => unseen.delete(made) && made.dispose(), 10_000)
    return made
  })
  const begin = useEffectEvent(() => start?.(controller))
  useEffect(() => {
    unseen.delete(controller)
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

/** React may give up a screen that it has begun to draw, and draw it anew. Nobody else would end its controller. */
const unseen = new Set<object>()

/**
 * The same for a controller that asks as soon as it is made, while its screen is still being drawn. Whatever is drawn
 * anew for what was `given` goes on with it, so that nothing is asked for twice.
 */
export const useEarlyController = <Controller extends { dispose(): void }>(
  given: object,
  make: () => Controller,
) =>
  useController(() => {
    const begun = early.get(given) as Controller | undefined
    if (begun && unseen.has(begun)) return begun
    const made = make()
    early.set(given, made)
    return made
  })

const early = new WeakMap<object, object>()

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
