import { type ReactNode, useEffect, useRef } from 'react'

/** Shows an element as it is after a tap on its first button. */
export function Tapped({ children }: { children: ReactNode }) {
  const frame = useRef<HTMLDivElement>(null)
  useEffect(() => {
    // Wait for the next frame, because some buttons only appear after the element has measured itself.
    requestAnimationFrame(() => frame.current?.querySelector('button')?.click())
  }, [])
  return <div ref={frame}>{children}</div>
}
