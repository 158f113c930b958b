import type { HeldDevice } from '../../platform/orientation'
import type { QuarterTurns } from '../../platform/turnedGeometry'
import type { Layout, Size } from '../look/layout'

/**
 * Returns how far the page must be rotated, so that it is upright on phones and sideways on tablets, however the device
 * is held. Returns 0 for a desktop window or a part of a split screen, which may have any shape.
 */
export function quarterTurnsOf(window: Size, device: HeldDevice, fits: (size: Size) => Layout): QuarterTurns {
  const { isTouch, screen, orientation } = device
  const isTablet = fits(window) === 'tablet'
  // An enlarged page on a tablet is as small as one on a phone, so nothing is rotated.
  if (isTablet !== (fits(screen) === 'tablet')) return 0
  const isLying = window.width > window.height
  // Some devices report the size of an upright screen even when they lie. A lying device has no window that is higher
  // than the short side of its screen.
  const isDeviceLying =
    screen.width > screen.height || (orientation.startsWith('landscape') && window.height <= screen.width)
  const isRight = isLying === isTablet
  const isPartOfScreen = isLying !== isDeviceLying
  if (isRight || isPartOfScreen || !isTouch) return 0
  if (isTablet) return orientation === 'portrait-secondary' ? 3 : 1
  return orientation === 'landscape-secondary' ? 1 : 3
}
