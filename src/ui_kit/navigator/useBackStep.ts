import { useContext, useEffect, useEffectEvent, useRef } from 'react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { navigation } from './NavigationService'
import { Place } from './Place'

/**
 * While a panel or a later step of a flow is open, back calls `goBack` and closes nothing itself. The newest one
 * is asked first. `goBack` may ask the person before it goes, or stay.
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
