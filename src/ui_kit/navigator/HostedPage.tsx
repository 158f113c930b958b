import { type ReactNode, useContext } from 'react'
import { InSight, Place } from './Place'

/** Around each page of the main screen: those that don't show live on, but back doesn't reach into them. */
export function HostedPage({ name, isShown, children }: HostedPageProps) {
  const { layer, level } = useContext(Place)
  const isInSight = useContext(InSight) && isShown
  return (
    <Place value={{ layer, level: level + 1, page: name, isShown }}>
      <InSight value={isInSight}>{children}</InSight>
    </Place>
  )
}

interface HostedPageProps {
  /** By which the main screen knows it. */
  name: string
  isShown: boolean
  children: ReactNode
}
