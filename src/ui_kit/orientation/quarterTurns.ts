import type { HeldDevice } from '../../platform/orientation'
import type { QuarterTurns } from '../../platform/turnedGeometry'
import type { Layout, Size } from '../look/layout'

/**
 * How far the page has to be turned so that a phone shows it upright and a tablet lying, however it is held.
 * A desktop window may have any shape, and so may half a screen.
 */
export function quarterTurnsOf(window: Size, device: HeldDevice, fits: (size: Size) => Layout): QuarterTurns {
  const { isTouch, screen, orientation } = device
  const isTablet = fits(window) === 'tablet'
  // On a tablet an enlarged page is as small as a phone's.
  if (isTablet !== (fits(screen) === 'tablet')) return 0
  const isLying = window.width > window.height
  // Some give their screen always upright. On one that lies no window is higher than its short side.
  const isDeviceLying =
    screen.width > screen.height || (orientation.startsWith('landscape') && window.height <= screen.width)
  if (isLying === isTablet || !isTouch || isLying !== isDeviceLying) return 0
  if (isTablet) return orientation === 'portrait-secondary' ? 3 : 1
  return orientation === 'landscape-secondary' ? 1 : 3
}
