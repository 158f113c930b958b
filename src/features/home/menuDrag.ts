import type { PointerEvent } from 'react'

/** Pixels between the narrow menu and the open one. */
const travel = 125

/** Opened by a quarter of the way it stays open, closed by a quarter it closes. */
export const endsOpen = (openedBy: number, wasOpen: boolean) => openedBy > travel * (wasOpen ? 0.75 : 0.25)

/** From an `onPointerDown` on, the menu's edge follows the finger. */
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
  // It opens further in larger letters.
  const letters = Number(getComputedStyle(menu).getPropertyValue('--letters'))

  const move = (now: globalThis.PointerEvent) => {
    const way = (now.clientX - event.clientX) / letters
    if (now.pointerId !== event.pointerId || (openedBy === null && Math.abs(way) < 8)) return
    // The entry under the finger is not meant any more.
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
