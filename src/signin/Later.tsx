import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useState } from 'react'

/** What comes when the sign-in page has been drawn, which works without it. */
export function Later({ children }: { children: ReactNode }) {
  const [isDrawn, setDrawn] = useState(false)
  useEffect(() => setDrawn(true), [])
  return isDrawn && <Suspense>{children}</Suspense>
}

/** For such a part: where its code can't come, nothing shows. */
export const loadLater = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazy(async () => ({ default: await load().catch((): ComponentType<Props> => () => null) }))
