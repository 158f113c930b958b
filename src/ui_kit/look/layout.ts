import { useSyncExternalStore } from 'react'

/** Phone and tablet differ in frame, not in logic: a frame asks `useLayout()`, the rest is CSS. */
export type Layout = 'phone' | 'tablet'

/** Tablet from 600 on the shorter side, so turning the device changes nothing. */
export const layoutOf = ({ width, height }: Size): Layout =>
  Math.min(width, height) >= 600 ? 'tablet' : 'phone'

export const isTabletLayout = () => layoutOf(screen.size) === 'tablet'

/** One unit of the design screen in this window. Font sizes follow the width. */
export function scaleOf({ width, height }: Size) {
  // The design has a screen for each kind of device; this boundary is its own, not that of the layout.
  const design = Math.min(width, height) >= 550 ? { width: 1194, height: 834 } : { width: 375, height: 812 }
  return { width: width / design.width, height: height / design.height }
}

export const scaleWidth = (units: number) => units * scaleOf(screen.size).width
export const scaleHeight = (units: number) => units * scaleOf(screen.size).height

export const useLayout = () => layoutOf(useScreenSize())

export const useScreenSize = () =>
  useSyncExternalStore(
    (listener) => {
      screen.listeners.add(listener)
      return () => void screen.listeners.delete(listener)
    },
    () => screen.size,
  )

/** Keeps the sizes of look.css and all layouts in step with the window. Called once, at start-up. */
export function followWindow() {
  const measure = () => {
    const size = { width: window.innerWidth, height: window.innerHeight }
    if (isKeyboardOpening(screen.size, size)) return
    screen.size = size
    const scale = scaleOf(size)
    const { style } = document.documentElement
    style.setProperty('--w', `${scale.width}px`)
    style.setProperty('--h', `${scale.height}px`)
    for (const listener of [...screen.listeners]) listener()
  }
  window.addEventListener('resize', measure)
  // A keyboard that closes without another resize leaves the full window behind.
  document.addEventListener('focusout', () => requestAnimationFrame(measure))
  measure()
}

export interface Size {
  readonly width: number
  readonly height: number
}

const screen = { size: { width: 375, height: 812 } as Size, listeners: new Set<() => void>() }

/** The on-screen keyboard shortens the window while somebody types. That is no other device. */
function isKeyboardOpening(before: Size, now: Size) {
  const field = document.activeElement
  const typing = field instanceof HTMLElement && (field.isContentEditable || field.matches('input, textarea'))
  return typing && now.width === before.width && now.height < before.height
}
