import { useContext, useEffect, useEffectEvent, useRef } from 'react'
import { afterPicture } from '../look/afterPicture'
import { InSight, Visits } from './Place'

/**
 * Tells a screen that it is shown again, after another page of the main screen or one that lay over it; beside a list also
 * after a pull there, or a tap on its row. What changed meanwhile is asked for anew then.
 *
 *   usePageShown(() => list.shownAgain())
 */
export function usePageShown(run: () => unknown) {
  const isInSight = useContext(InSight)
  const visits = useContext(Visits)
  const shown = useEffectEvent(run)
  const wasHidden = useRef(false)
  const lastVisits = useRef(visits)
  useEffect(() => {
    const isAgain = isInSight && (wasHidden.current || visits !== lastVisits.current)
    wasHidden.current = !isInSight
    lastVisits.current = visits
    // The page shows first, as it was left: asking would delay that.
    return isAgain ? afterPicture(() => shown()) : undefined
  }, [isInSight, visits])
}
