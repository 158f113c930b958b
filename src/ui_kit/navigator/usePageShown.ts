import { useContext, useEffect, useEffectEvent, useRef } from 'react'
import { Place } from './Place'

/**
 * Tells a page of the main screen that it is shown again, after another one: what changed meanwhile is asked for
 * anew then.
 *
 *   usePageShown(() => list.shownAgain())
 */
export function usePageShown(run: () => unknown) {
  const { isShown } = useContext(Place)
  const shown = useEffectEvent(run)
  const wasHidden = useRef(false)
  useEffect(() => {
    if (isShown && wasHidden.current) shown()
    wasHidden.current = !isShown
  }, [isShown])
}
