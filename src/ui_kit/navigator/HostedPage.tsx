import { type ReactNode, useContext } from 'react'
import { Place } from './Place'

/** Around each page of the main screen: those that don't show live on, but back doesn't reach into them. */
export function HostedPage({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const { layer, level } = useContext(Place)
  return <Place value={{ layer, level: level + 1, isShown }}>{children}</Place>
}
