/**
 * Follows a finger or mouse that pulls down what is scrolled to its top, and says how far, until it lets go.
 * Returns what ends this.
 */
export function followPull(
  scroller: HTMLElement,
  onPull: (distance: number) => void,
  onRelease: (distance: number) => void,
) {
  const ending = new AbortController()
  const { signal } = ending
  let start: PointerEvent | null = null
  let isPulling = false

  const move = (event: PointerEvent) => {
    if (!start) return
    const x = event.clientX - start.clientX
    const y = event.clientY - start.clientY
    if (!isPulling) {
      if (Math.hypot(x, y) < 8) return
      const isSelecting = event.pointerType === 'mouse' && getSelection()?.type === 'Range'
      isPulling = y > Math.abs(x) && !isSelecting
      if (!isPulling) start = null
      // What lies under the finger is not meant any more.
      else scroller.setPointerCapture(event.pointerId)
    }
    if (isPulling) onPull(Math.max(0, y))
  }

  const end = (event: PointerEvent) => {
    if (start && isPulling) onRelease(event.type === 'pointerup' ? event.clientY - start.clientY : 0)
    start = null
    isPulling = false
  }

  scroller.addEventListener(
    'pointerdown',
    (event) => {
      if (event.isPrimary && event.button === 0 && scroller.scrollTop <= 0) start = event
    },
    { signal },
  )
  scroller.addEventListener('pointermove', move, { signal })
  scroller.addEventListener('pointerup', end, { signal })
  scroller.addEventListener('pointercancel', end, { signal })
  // Else the browser takes the finger for its own scrolling.
  scroller.addEventListener('touchmove', (event) => isPulling && event.preventDefault(), {
    signal,
    passive: false,
  })
  return () => ending.abort()
}
