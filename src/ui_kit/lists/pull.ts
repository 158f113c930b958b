/**
 * Follows a finger or mouse that pulls the content, and reports how far. By default, people pull down at the top of a
 * scrolling element, or up if its content begins at the end. `wayFrom` can choose another direction, depending on where
 * the pull begins. Returns a function that stops following.
 */
export function followPull(
  scroller: HTMLElement,
  onPull: (distance: number) => void,
  onRelease: (distance: number) => void,
  wayFrom: (start: PointerEvent) => PullWay | null = () =>
    scrolledBy(scroller) <= 0 ? wayInto(scroller) : null,
) {
  const ending = new AbortController()
  const { signal } = ending
  let start: PointerEvent | null = null
  let way: PullWay | null = null
  let isPulling = false

  /** The distances along the direction of the pull, and across it. */
  const distancesTo = (event: PointerEvent, from: PointerEvent) => {
    const x = event.clientX - from.clientX
    const y = event.clientY - from.clientY
    const [along, across] = way === 'down' || way === 'up' ? [y, x] : [x, y]
    return [way === 'up' || way === 'left' ? -along : along, across] as const
  }

  const move = (event: PointerEvent) => {
    if (!start) return
    const [along, across] = distancesTo(event, start)
    if (!isPulling) {
      if (Math.hypot(along, across) < 8) return
      const isSelecting = event.pointerType === 'mouse' && getSelection()?.type === 'Range'
      isPulling = along > Math.abs(across) && !isSelecting
      if (!isPulling) start = null
      // Captures the finger, so that it doesn't press anything when it is lifted.
      else scroller.setPointerCapture(event.pointerId)
    }
    if (isPulling) onPull(Math.max(0, along))
  }

  const end = (event: PointerEvent) => {
    if (start && isPulling) onRelease(event.type === 'pointerup' ? distancesTo(event, start)[0] : 0)
    start = null
    isPulling = false
  }

  scroller.addEventListener(
    'pointerdown',
    (event) => {
      if (!event.isPrimary || event.button !== 0) return
      way = wayFrom(event)
      start = way && event
    },
    { signal },
  )
  scroller.addEventListener('pointermove', move, { signal })
  scroller.addEventListener('pointerup', end, { signal })
  scroller.addEventListener('pointercancel', end, { signal })
  // Prevents the browser from scrolling with this finger.
  scroller.addEventListener('touchmove', (event) => isPulling && event.cancelable && event.preventDefault(), {
    signal,
    passive: false,
  })
  return () => ending.abort()
}

type PullWay = 'down' | 'up' | 'left' | 'right'

/**
 * Returns how far people have scrolled from the place where the content begins. An element with `data-reverse`, such as
 * a chat, begins at its end.
 */
export const scrolledBy = (scroller: HTMLElement) =>
  wayInto(scroller) === 'up' ? -scroller.scrollTop : scroller.scrollTop

const wayInto = ({ dataset }: HTMLElement): PullWay => ('reverse' in dataset ? 'up' : 'down')
