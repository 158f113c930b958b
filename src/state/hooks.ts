import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import type { Followed } from './StateController'

/**
 * Makes the controller of a screen, and ends it when the screen closes. `start` runs when the screen is on the page.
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
      // During development, a hot reload ends all effects and starts them again at once, though the screen stays.
      queueMicrotask(() => life.current === 'left' && controller.dispose())
    }
  }, [controller])
  return controller
}

/**
 * Controllers of screens that aren't on the page yet. React may discard such a screen and draw it again.
 * `useController` then ends the controller after ten seconds.
 */
const unseen = new Set<object>()

/**
 * Like `useController`, for a controller that starts loading in its constructor, while the screen is still being drawn.
 * If React draws the screen again for the same `given` object, it reuses the controller, so nothing is loaded twice.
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

/** The present state of a controller. The controller may outlive the screen. */
export function useControllerState<State>(controller: Followed<State>): State {
  return useSyncExternalStore(
    controller.subscribe,
    () => controller.state,
    () => controller.state,
  )
}

/** Calls `handle` once for each notice, for example to show a toast or to close the screen. */
export function useNotices<Notice>(
  controller: { onNotice(handler: (notice: Notice) => void): () => void },
  handle: (notice: Notice) => void,
) {
  const handler = useEffectEvent(handle)
  useEffect(() => controller.onNotice((notice) => handler(notice)), [controller])
}
