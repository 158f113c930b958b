import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useState } from 'react'

/** Draws its children after the first render of the sign-in page, which works without them. */
export function Later({ children }: { children: ReactNode }) {
  const [isDrawn, setDrawn] = useState(false)
  useEffect(() => setDrawn(true), [])
  return isDrawn && <Suspense>{children}</Suspense>
}

/** Loads the code of a component inside `Later`. If that fails, nothing is shown in its place. */
export const loadLater = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazy(async () => ({ default: await load().catch((): ComponentType<Props> => () => null) }))
