import { type ReactNode, useContext } from 'react'
import { InSight, Place } from './Place'

/** Wraps a page of the main screen. A page that isn't shown stays alive, but "back" ignores its steps. */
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
  /** The key by which the main screen knows the page. */
  name: string
  isShown: boolean
  children: ReactNode
}
