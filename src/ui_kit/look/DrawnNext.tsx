import { type ReactNode, useDeferredValue } from 'react'

/** What takes long to draw follows one picture later: until then its frame answers the tap. */
export const DrawnNext = ({ children }: { children: ReactNode }) => useDeferredValue(true, false) && children
