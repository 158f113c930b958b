import { useContext, useEffect, useEffectEvent, useRef } from 'react'
import { afterPicture } from '../look/afterPicture'
import { InSight, Visits } from './Place'
import { useReturns } from './useReturns'

/**
 * Tells a screen that it is shown again, after another page of the main screen or one that lay over it. What changed meanwhile is
 * asked for anew then. A visit is more: somebody comes back to the application, or asks for it beside a list, by a pull there or a
 * tap on its row.
 *
 *   usePageShown(() => list.shownAgain())
 */
export function usePageShown(run: (isVisit: boolean) => unknown) {
  const isInSight = useContext(InSight)
  const visits = useContext(Visits) + useReturns()
  const shown = useEffectEvent(run)
  const wasHidden = useRef(false)
  const lastVisits = useRef(visits)
  useEffect(() => {
    const isVisit = visits !== lastVisits.current
    const isAgain = isInSight && (wasHidden.current || isVisit)
    wasHidden.current = !isInSight
    lastVisits.current = visits
    // The page shows first, as it was left: asking would delay that.
    return isAgain ? afterPicture(() => shown(isVisit)) : undefined
  }, [isInSight, visits])
}
