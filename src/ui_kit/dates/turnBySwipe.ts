import type { PointerEvent } from 'react'

/**
 * Call this in `onPointerDown`. A swipe to the left turns to the next page, one to the right to the previous page. The
 * element needs `touch-action: var(--pan-y, pan-y)`, or the browser uses the finger for scrolling.
 */
export function turnBySwipe(event: PointerEvent, turn: (pages: 1 | -1) => void) {
  if (event.pointerType === 'mouse') return
  const { currentTarget: pages } = event
  const lifted = new AbortController()
  const lift = (now: globalThis.PointerEvent) => {
    if (now.pointerId !== event.pointerId) return
    lifted.abort()
    const way = now.clientX - event.clientX
    // If another element has captured the finger meanwhile, such as a drawer, the swipe was meant for that element.
    const isTaken = !pages.contains(now.target as Node)
    if (now.type === 'pointerup' && !isTaken && Math.abs(way) >= distance) turn(way < 0 ? 1 : -1)
  }
  window.addEventListener('pointerup', lift, { signal: lifted.signal })
  window.addEventListener('pointercancel', lift, { signal: lifted.signal })
}

/** How far the finger must move, in pixels. */
const distance = 40
