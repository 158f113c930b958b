import { useSyncExternalStore } from 'react'
import { followScreen, layoutOf, pageTurns, screenSize } from './layout'

// Components that call these hooks are drawn again when the window changes.

/** In CSS, use `[data-layout="tablet"]`. */
export const useLayout = () => layoutOf(useScreenSize())

export const useScreenSize = () => useSyncExternalStore(followScreen, screenSize, screenSize)

/** Returns how far the page is rotated. This begins with 0, because the page in index.html is never rotated. */
export const useQuarterTurns = () => useSyncExternalStore(followScreen, pageTurns, () => 0 as const)
