import { type ReactNode, useDeferredValue } from 'react'

/**
 * Draws its children one frame later, because they may take long. Until then, the frame around them answers the tap.
 */
export const DrawnNext = ({ children }: { children: ReactNode }) => useDeferredValue(true, false) && children
