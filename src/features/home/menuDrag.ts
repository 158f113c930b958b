import type { PointerEvent } from 'react'

/** How much wider the open menu is than the narrow one, in pixels. */
const travel = 125

/** A quarter of the way is enough to open the menu, or to close it. */
export const endsOpen = (openedBy: number, wasOpen: boolean) => openedBy > travel * (wasOpen ? 0.75 : 0.25)

/** Makes the menu's edge follow the finger. Call this from `onPointerDown`. */
export function followMenuDrag(
  event: PointerEvent,
  menu: HTMLElement,
  isOpen: boolean,
  onEnd: (isOpen: boolean) => void,
) {
  if (event.button !== 0) return
  const lifted = new AbortController()
  const { signal } = lifted
  let openedBy: number | null = null
  // With larger letters the open menu is wider.
  const letters = Number(getComputedStyle(menu).getPropertyValue('--letters'))

  const move = (now: globalThis.PointerEvent) => {
    const way = (now.clientX - event.clientX) / letters
    if (now.pointerId !== event.pointerId || (openedBy === null && Math.abs(way) < 8)) return
    // This is a drag now, no longer a tap on the entry under the finger.
    menu.setPointerCapture(event.pointerId)
    openedBy = Math.min(travel, Math.max(0, way + (isOpen ? travel : 0)))
    menu.style.setProperty('--opened', `${openedBy / travel}`)
    menu.style.transition = 'none'
  }
  const end = (now: globalThis.PointerEvent) => {
    if (now.pointerId !== event.pointerId) return
    lifted.abort()
    menu.style.removeProperty('--opened')
    menu.style.transition = ''
    if (openedBy !== null) onEnd(now.type === 'pointerup' ? endsOpen(openedBy, isOpen) : isOpen)
  }
  window.addEventListener('pointermove', move, { signal })
  window.addEventListener('pointerup', end, { signal })
  window.addEventListener('pointercancel', end, { signal })
}
