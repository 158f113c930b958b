import { useContext, useEffect, useEffectEvent, useRef } from 'react'
import { afterPicture } from '../look/afterPicture'
import { InSight, Visits } from './Place'
import { useReturns } from './useReturns'

/**
 * Calls `run` when a screen should load changes: when it is shown again after another page, and at each visit. A visit
 * means that people have returned to the application, have tapped the open row of a list again, or have reloaded the
 * list.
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
    if (!isInSight) {
      wasHidden.current = true
      return
    }
    const isVisit = visits !== lastVisits.current
    const isAgain = wasHidden.current || isVisit
    wasHidden.current = false
    lastVisits.current = visits
    // First draws the page as people left it. Loading at once would delay that.
    return isAgain ? afterPicture(() => shown(isVisit)) : undefined
  }, [isInSight, visits])
}
