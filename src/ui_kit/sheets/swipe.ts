import type { PointerEvent } from 'react'
import { dropEarlierTaps } from '../busy/ignoreSecondTap'

/**
 * From an `onPointerDown` on: the element follows the finger. Let go far enough away it is dismissed, else it
 * slides back. `allow` keeps the way to the directions that lead out.
 */
export function followSwipe(
  event: PointerEvent,
  element: HTMLElement,
  { allow = (way) => way, distance, fromButtons = false, onDismiss }: Swipe,
) {
  if (event.button !== 0) return
  if (!fromButtons && (event.target as Element).closest('button, a, input, textarea')) return
  const lifted = new AbortController()
  const wayOf = (now: globalThis.PointerEvent) =>
    allow({ x: now.clientX - event.clientX, y: now.clientY - event.clientY })
  const follow = (type: 'pointermove' | 'pointerup' | 'pointercancel', step: (way: Way) => void) => {
    const isSameFinger = (now: globalThis.PointerEvent) => now.pointerId === event.pointerId
    window.addEventListener(type, (now) => isSameFinger(now) && step(wayOf(now)), { signal: lifted.signal })
  }
  const release = () => {
    lifted.abort()
    element.style.transition = ''
  }

  element.style.transition = 'none'
  follow('pointermove', ({ x, y }) => {
    element.style.translate = `${x}px ${y}px`
  })
  follow('pointercancel', () => {
    release()
    element.style.translate = ''
  })
  follow('pointerup', ({ x, y }) => {
    release()
    const moved = Math.hypot(x, y)
    // A mouse presses what it began on, though it has moved there.
    if (moved >= steady) dropEarlierTaps()
    if (moved >= distance) onDismiss()
    else element.style.translate = ''
  })
}

/** In pixels: a finger that taps moves up to this far. */
const steady = 15

interface Swipe {
  allow?: (way: Way) => Way
  /** In pixels. */
  distance: number
  /** Also one that begins on a button, which isn't pressed then. */
  fromButtons?: boolean
  onDismiss(): void
}

interface Way {
  x: number
  y: number
}
