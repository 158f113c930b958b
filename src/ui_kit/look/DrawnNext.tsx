import { type ReactNode, useDeferredValue } from 'react'

/** Draws its children one frame later, because they may take long. People see the frame around them at once. */
export const DrawnNext = ({ children }: { children: ReactNode }) => useDeferredValue(true, false) && children
