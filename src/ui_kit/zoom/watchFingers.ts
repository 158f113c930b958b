import type { FingerMove, Place } from './zoom'

/**
 * Calls `onMove` for each move of the fingers, or of a pressed mouse, on an element. Returns a function that stops
 * watching.
 */
export function watchFingers(element: HTMLElement, onMove: (move: FingerMove) => void) {
  const ending = new AbortController()
  const { signal } = ending
  const fingers = new Map<number, Place>()
  let way = 0

  const placeOf = ({ clientX, clientY }: PointerEvent) => {
    const { left, top } = element.getBoundingClientRect()
    return { x: clientX - left, y: clientY - top }
  }
  const lift = ({ pointerId }: PointerEvent) => fingers.delete(pointerId)

  element.addEventListener(
    'pointerdown',
    (event) => {
      if (fingers.size === 0) way = 0
      fingers.set(event.pointerId, placeOf(event))
    },
    { signal },
  )
  element.addEventListener(
    'pointermove',
    (event) => {
      const former = fingers.get(event.pointerId)
      if (!former) return
      const before = [...fingers.values()]
      const place = placeOf(event)
      fingers.set(event.pointerId, place)
      way += Math.hypot(place.x - former.x, place.y - former.y)
      onMove({ before, after: [...fingers.values()], size: element.getBoundingClientRect() })
    },
    { signal },
  )
  for (const type of ['pointerup', 'pointercancel', 'pointerleave'] as const) {
    element.addEventListener(type, lift, { signal })
  }
  // After a drag, the click isn't a tap on the picture.
  element.addEventListener('click', (event) => way > 8 && event.stopPropagation(), { signal, capture: true })
  // Prevents the browser from scrolling with two fingers.
  element.addEventListener('touchmove', (event) => event.touches.length > 1 && event.preventDefault(), {
    signal,
    passive: false,
  })
  return () => ending.abort()
}
