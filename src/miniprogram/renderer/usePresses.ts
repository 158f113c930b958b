import { type MouseEvent, type PointerEvent, type SyntheticEvent, useRef } from 'react'
import { tappable } from './taps'

/** How long a finger rests for a long press, in milliseconds, and how far it moves for a drag, in pixels. */
const longEnough = 500
const farEnough = 12

/**
 * Tells taps, long presses and drags apart. Each goes to the innermost element that handles it.
 *
 *   <button {...usePresses({ onTap, onLongPress })}>
 */
export function usePresses(heard: Presses) {
  const press = useRef<Press>({ stage: 'over', timer: 0, x: 0, y: 0, finger: {} })
  const hearsLong = heard.onLongPress ?? heard.onLongPressMove ?? heard.onLongPressEnd
  const hearsDrag = heard.onDragStart ?? heard.onDrag ?? heard.onDragEnd
  const end = (event: PointerEvent) => {
    const { stage, timer } = press.current
    clearTimeout(timer)
    if (stage === 'long') heard.onLongPressEnd?.(placeOf(event))
    if (stage === 'dragged') heard.onDragEnd?.()
    // For a finger, this runs twice: after `pointerup`, browsers also send `pointerleave`.
    press.current.stage = stage === 'down' || stage === 'over' ? 'over' : 'taken'
  }
  return {
    // This also runs if an element inside keeps the press for itself.
    onPointerDownCapture(event: PointerEvent) {
      if (!event.isPrimary) return
      clearTimeout(press.current.timer)
      press.current.stage = 'over'
    },
    onPointerDown(event: PointerEvent) {
      if (!event.isPrimary) return
      const { clientX: x, clientY: y, currentTarget, pointerId } = event
      const finger = fingers.get(event.nativeEvent) ?? {}
      fingers.set(event.nativeEvent, finger)
      const pressed: Press = { stage: 'down', timer: 0, x, y, finger }
      press.current = pressed
      if (hearsLong) finger.long ??= pressed
      if (hearsDrag) finger.drag ??= pressed
      if (finger.long !== pressed) return
      const place = placeOf(event)
      pressed.timer = window.setTimeout(() => {
        pressed.stage = 'long'
        finger.drag = undefined
        if (currentTarget.isConnected) currentTarget.setPointerCapture(pointerId)
        heard.onLongPress?.(place)
      }, longEnough)
    },
    onPointerMove(event: PointerEvent) {
      const pressed = press.current
      const moved = { x: event.clientX - pressed.x, y: event.clientY - pressed.y }
      if (pressed.stage === 'down') {
        if (Math.hypot(moved.x, moved.y) <= farEnough) return
        clearTimeout(pressed.timer)
        const isDrag = pressed.finger.drag === pressed && !isScrolled(event, moved)
        pressed.stage = isDrag ? 'dragged' : 'over'
        if (!isDrag) return
        event.currentTarget.setPointerCapture(event.pointerId)
        heard.onDragStart?.(placeOf(event))
      } else if (pressed.stage === 'long') heard.onLongPressMove?.(placeOf(event))
      else if (pressed.stage === 'dragged') heard.onDrag?.(placeOf(event), moved)
      else return
      Object.assign(pressed, { x: event.clientX, y: event.clientY })
    },
    onPointerUp: end,
    onPointerCancel: end,
    onPointerLeave: end,
    onClickCapture(event: MouseEvent) {
      // After a long press or drag, the elements inside receive no tap either. A click by key has a `detail` of 0, and
      // always counts.
      if (press.current.stage !== 'taken' || event.detail === 0) return
      event.preventDefault()
      event.stopPropagation()
    },
    onClick(event: MouseEvent) {
      if (!heard.onTap) return
      event.stopPropagation()
      heard.onTap()
    },
    // Prevents the menu that phones open on a long press.
    onContextMenu: hearsLong && ((event: SyntheticEvent) => event.preventDefault()),
  }
}

/** Whether something inside scrolls in the direction of the finger. Then the browser uses the finger for scrolling. */
function isScrolled({ target, currentTarget }: PointerEvent, { x, y }: { x: number; y: number }) {
  const scroller = (target as Element).closest(`[data-scrolls="${Math.abs(x) > Math.abs(y) ? 'x' : 'y'}"]`)
  return scroller !== null && scroller !== currentTarget && currentTarget.contains(scroller)
}

/** Like `usePresses`, for an element that isn't a button. Keys can press it, too. */
export function usePressable(heard: Presses) {
  const pressed = usePresses(heard)
  return { ...tappable(() => heard.onTap?.()), ...pressed }
}

interface Press {
  /** `taken`: there was a long press or a drag, so no tap follows. */
  stage: 'down' | 'long' | 'dragged' | 'taken' | 'over'
  timer: number
  x: number
  y: number
  readonly finger: Finger
}

/** Which of the elements below a finger receives its long press, and which one its drag. */
interface Finger {
  long?: Press | undefined
  drag?: Press | undefined
}

const fingers = new WeakMap<Event, Finger>()

export interface Presses {
  onTap?: (() => void) | undefined
  onLongPress?: ((place: PressPlace) => void) | undefined
  onLongPressMove?: ((place: PressPlace) => void) | undefined
  onLongPressEnd?: ((place: PressPlace) => void) | undefined
  onDragStart?: ((place: PressPlace) => void) | undefined
  onDrag?: ((place: PressPlace, moved: { x: number; y: number }) => void) | undefined
  onDragEnd?: (() => void) | undefined
}

/** The place on the screen, and its distance from the corner of the element. */
export interface PressPlace {
  readonly globalX: number
  readonly globalY: number
  readonly localX: number
  readonly localY: number
}

function placeOf({ clientX, clientY, currentTarget }: PointerEvent): PressPlace {
  const { left, top } = currentTarget.getBoundingClientRect()
  return { globalX: clientX, globalY: clientY, localX: clientX - left, localY: clientY - top }
}
