/** How people hold this device, as far as the browser tells. */
export const heldDevice = (): HeldDevice => ({
  isTouch: matchMedia('(pointer: coarse)').matches,
  screen: { width: screen.width, height: screen.height },
  orientation: screen.orientation?.type ?? '',
})

export interface HeldDevice {
  /** Whether people mainly use a finger: this is a phone or a tablet, not a desktop. */
  readonly isTouch: boolean
  readonly screen: { readonly width: number; readonly height: number }
  /** "" if the browser doesn't tell. */
  readonly orientation: OrientationType | ''
}

/**
 * Asks the browser to lock the orientation. Most browsers allow this only for installed applications. Otherwise
 * `OrientationFrame` turns the page itself.
 */
export function lockOrientation(orientation: 'portrait-primary' | 'landscape') {
  const lockable = screen.orientation as (ScreenOrientation & Lockable) | undefined
  lockable?.lock?.(orientation).catch(() => {})
}

interface Lockable {
  lock?(orientation: string): Promise<void>
}
