import { useSyncExternalStore } from 'react'
import { followScreen, layoutOf, pageTurns, screenSize } from './layout'

// For components, which are drawn anew when it changes.

/** CSS finds it as `[data-layout="tablet"]`. */
export const useLayout = () => layoutOf(useScreenSize())

export const useScreenSize = () => useSyncExternalStore(followScreen, screenSize, screenSize)

/** The page in index.html is never turned; the device may have been since. */
export const useQuarterTurns = () => useSyncExternalStore(followScreen, pageTurns, () => 0 as const)
