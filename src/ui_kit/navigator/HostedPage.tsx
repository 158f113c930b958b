import { type ReactNode, useContext } from 'react'
import { InSight, Place } from './Place'

/** Around each page of the main screen: those that don't show live on, but back doesn't reach into them. */
export function HostedPage({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const { layer, level } = useContext(Place)
  const isInSight = useContext(InSight) && isShown
  return (
    <Place value={{ layer, level: level + 1, isShown }}>
      <InSight value={isInSight}>{children}</InSight>
    </Place>
  )
}
