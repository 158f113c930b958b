import { useLayoutEffect, useRef } from 'react'

/**
 * For rows that can be taken out: the next one moves up under the finger, and takes no tap for a moment, so that
 * a double tap doesn't hit it as well.
 *
 *   <ul ref={useSteadyRows<HTMLUListElement>(people.length)}>…</ul>
 */
export function useSteadyRows<Frame extends HTMLElement>(count: number) {
  const frame = useRef<Frame>(null)
  const before = useRef(count)
  useLayoutEffect(() => {
    if (count < before.current) frame.current?.animate({ pointerEvents: ['none', 'none'] }, 400)
    before.current = count
  }, [count])
  return frame
}
