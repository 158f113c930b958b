import { useContext, useEffect, useEffectEvent, useRef } from 'react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { navigation } from './NavigationService'
import { Place } from './Place'

/**
 * While `isOpen`, "back" calls `goBack` instead of leaving the page. Use it for a panel, or for a later step of a flow.
 * If several are open, the newest is closed first. `goBack` may ask the person first, or do nothing.
 *
 *   useBackStep(isFilterOpen, () => setFilterOpen(false))
 */
export function useBackStep(isOpen: boolean, goBack: () => unknown) {
  const { layer, level, isShown } = useContext(Place)
  const step = useEffectEvent(goBack)
  const openedAt = useRef(0)
  useEffect(() => {
    if (isOpen) openedAt.current = performance.now()
  }, [isOpen])
  const counts = isOpen && isShown
  useEffect(() => {
    if (!counts || !layer) return
    const opened = { layer: layer.id, level, openedAt: openedAt.current, goBack: () => step() }
    const end = navigation.steps.add(opened)
    ignoreSecondTap()
    return () => {
      end()
      ignoreSecondTap()
    }
  }, [counts, layer, level])
}
