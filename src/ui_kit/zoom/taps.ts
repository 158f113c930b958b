import type { PageSize, Place } from './zoom'

/**
 * Returns a click listener that distinguishes single from double taps. It waits a moment for the second tap. A key
 * counts as a single tap.
 */
export function tapListener(onTap: () => void, onDoubleTap: (place: Place, size: PageSize) => void) {
  let waiting: number | undefined
  return ({ currentTarget, clientX, clientY, detail }: Click) => {
    if (detail === 0) return onTap()
    if (waiting === undefined) {
      waiting = window.setTimeout(() => {
        waiting = undefined
        onTap()
      }, 250)
      return
    }
    clearTimeout(waiting)
    waiting = undefined
    const { left, top, width, height } = (currentTarget as Element).getBoundingClientRect()
    onDoubleTap({ x: clientX - left, y: clientY - top }, { width, height })
  }
}

type Click = Pick<MouseEvent, 'currentTarget' | 'clientX' | 'clientY' | 'detail'>
