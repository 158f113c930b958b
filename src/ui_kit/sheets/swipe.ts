import type { PointerEvent } from 'react'
import { dropEarlierTaps } from '../busy/ignoreSecondTap'

/**
 * Call this in `onPointerDown`. The element follows the finger. If people let go far enough away, the element is
 * dismissed, otherwise it slides back. `allow` limits the movement to the directions that dismiss it.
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
    // After a drag, a mouse still clicks the element where the drag began. Drop that click.
    if (moved >= steady) dropEarlierTaps()
    if (moved >= distance) onDismiss()
    else element.style.translate = ''
  })
}

/** A finger that taps may move up to this far, in pixels. */
const steady = 15

interface Swipe {
  allow?: (way: Way) => Way
  /** How far people have to swipe to dismiss the element, in pixels. */
  distance: number
  /** A swipe may also begin on a button, which isn't pressed then. */
  fromButtons?: boolean
  onDismiss(): void
}

interface Way {
  x: number
  y: number
}
