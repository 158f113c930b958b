import { useContext, useEffect, useEffectEvent, useRef } from 'react'
import { afterPicture } from '../look/afterPicture'
import { InSight } from './Place'

/**
 * Tells a screen that it is shown again, after another page of the main screen or one that lay over it: what changed
 * meanwhile is asked for anew then.
 *
 *   usePageShown(() => list.shownAgain())
 */
export function usePageShown(run: () => unknown) {
  const isInSight = useContext(InSight)
  const shown = useEffectEvent(run)
  const wasHidden = useRef(false)
  useEffect(() => {
    const isAgain = isInSight && wasHidden.current
    wasHidden.current = !isInSight
    // First it is seen.
    return isAgain ? afterPicture(() => shown()) : undefined
  }, [isInSight])
}
