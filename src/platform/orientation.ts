/** How this device is held, as far as it tells. */
export const heldDevice = (): HeldDevice => ({
  isTouch: matchMedia('(pointer: coarse)').matches,
  screen: { width: screen.width, height: screen.height },
  orientation: screen.orientation?.type ?? '',
})

export interface HeldDevice {
  /** A finger is its main pointer: a phone or a tablet, no desktop. */
  readonly isTouch: boolean
  readonly screen: { readonly width: number; readonly height: number }
  /** "" where the browser doesn't say. */
  readonly orientation: OrientationType | ''
}

/** Most browsers allow it to installed applications only. What they refuse `OrientationFrame` turns itself. */
export function lockOrientation(orientation: 'portrait-primary' | 'landscape') {
  const lockable = screen.orientation as (ScreenOrientation & Lockable) | undefined
  lockable?.lock?.(orientation).catch(() => {})
}

interface Lockable {
  lock?(orientation: string): Promise<void>
}
