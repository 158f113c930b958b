import { useSyncExternalStore } from 'react'
import { followScreen, layoutOf, pageTurns, screenSize } from './layout'

// Components that call these are drawn again after each change.

/** In CSS, use `[data-layout="tablet"]`. */
export const useLayout = () => layoutOf(useScreenSize())

export const useScreenSize = () => useSyncExternalStore(followScreen, screenSize, screenSize)

/** The page in index.html is never rotated, but the device may have been turned since. */
export const useQuarterTurns = () => useSyncExternalStore(followScreen, pageTurns, () => 0 as const)
