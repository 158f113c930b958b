import { equal } from '../../models/equality'
import { deviceOs } from '../../platform/device'
import { isTyping } from '../../platform/keyboard'
import { heldDevice } from '../../platform/orientation'
import { measureAlongPage, type QuarterTurns } from '../../platform/turnedGeometry'
import { quarterTurnsOf } from '../orientation/quarterTurns'

/**
 * Screens have the same logic on phones and tablets, but different frames. Components choose the frame with
 * `useLayout()`, and CSS does the rest.
 */
export type Layout = 'phone' | 'tablet'

export interface Size {
  readonly width: number
  readonly height: number
  /** How much the browser enlarges the page. The page then has fewer pixels, although the device has the same size. */
  readonly zoom?: number
}

/** Use this outside of components, where `useLayout()` can't be called. */
export const isTabletLayout = () => layoutOf(present) === 'tablet'
export const screenInfo = () => screenInfoOf(present)
export const screenSize = () => present

/** How far the page is rotated in the window, in quarter turns clockwise. */
export const pageTurns = () => quarterTurns

// The next three functions separate small devices from large ones. They disagree about sizes in between, so use the one
// that is made for your purpose.

/** A tablet has at least 600 pixels on its shorter side, so turning the device changes nothing. */
export const layoutOf = (size: Size): Layout => (shorterSide(size) >= 600 ? 'tablet' : 'phone')

/** Wide screens use the units of the tablet's design. */
export const isWideScreen = (size: Size = present) => shorterSide(size) >= 550

/** Distinguishes tablets from phones by the diagonal of their screen, in inches. */
export function screenInfoOf({ width, height, zoom = 1 }: Size, os = deviceOs()) {
  const inches = (Math.hypot(width, height) * zoom) / 160
  return { isTablet: inches >= 7, isPhone: inches < 7, isIos: os === 'ios', isAndroid: os === 'android' }
}

/**
 * Returns the size of one unit of the design, in pixels of this window. Font sizes follow the width. The design has
 * phones upright and tablets sideways. If the device is turned, width and height of the design are swapped.
 */
export function scaleOf(size: Size): Size {
  const isWide = isWideScreen(size)
  const design = isWide ? { long: 1194, short: 834 } : { long: 812, short: 375 }
  const isUpright = size.width <= size.height
  // In a split screen, the window of an upright phone may be wider than it is high. `least` keeps its letters readable.
  const least = isWide ? 0 : Math.min(1, size.width / design.short)
  return {
    width: Math.max(least, size.width / (isUpright ? design.short : design.long)),
    height: size.height / (isUpright ? design.long : design.short),
  }
}

/** Adapts the sizes of look.css and all layouts to the window whenever it changes. Called once, at start-up. */
export function followWindow() {
  let measured = present
  const adopt = (size: Size) => {
    if (isKeyboardOpen(measured, size)) return
    const turns = turnsIn(size)
    if (equal(size, measured) && turns === quarterTurns) return
    measured = size
    quarterTurns = turns
    present = turns ? { ...size, width: size.height, height: size.width } : size
    measureAlongPage(turns, present)
    fitLook(present)
    for (const follower of [...followers]) follower()
  }
  // While people zoom in with two fingers, some browsers report the visible part as the window.
  const measure = () => (window.visualViewport?.scale ?? 1) <= 1 && adopt(windowSize())
  window.addEventListener('resize', measure)
  window.visualViewport?.addEventListener('resize', measure)
  screen.orientation?.addEventListener('change', measure)
  // Measures again after typing, because the window may really have become lower meanwhile. The keyboard takes a moment
  // to close.
  document.addEventListener('focusout', () => setTimeout(measure, 500))
  // The keyboard may be open already: `firstSize` was measured before that.
  if (window.firstSize) adopt(window.firstSize)
  measure()
}

declare global {
  interface Window {
    /** The size of the page before the application was loaded. */
    firstSize?: Size
  }
}

export function windowSize(): Size {
  const { innerWidth: width, innerHeight: height, outerWidth, outerHeight } = window
  const zoom = outerWidth / width
  // Zooming makes both sides smaller, but a side bar or a docked console only one. Inside a frame, the outer size
  // belongs to another window.
  const isZoomed = zoom > 1.05 && outerHeight / height > zoom - 0.05 && window === window.top
  return { width, height, zoom: isZoomed ? zoom : 1 }
}

/** Returns how far the page must be rotated in a window of this size, as the device is held now. */
export const turnsIn = (size: Size) => quarterTurnsOf(size, heldDevice(), layoutOf)

/** Sets the units and the layout in look.css for a page of this size. */
export function fitLook(page: Size) {
  const { style, dataset } = document.documentElement
  const scale = scaleOf(page)
  style.setProperty('--w', `${scale.width}px`)
  style.setProperty('--h', `${scale.height}px`)
  const letters = lettersOf(page)
  style.setProperty('--letters', `${letters}`)
  style.setProperty('--enlarge', `${letters / enlargedAnyway()}`)
  // In a small window, letters are larger than the other sizes: see `--f` in look.css.
  style.setProperty('--one-line', letters > 1 || scale.width < 0.85 ? 'wrap' : 'nowrap')
  dataset.layout = layoutOf(page)
}

/**
 * Returns how much people have enlarged letters in the settings of their device or browser, from 1 to 1.5. The sizes in
 * look.css only follow the window, so letters have to be multiplied by this.
 */
function lettersOf({ zoom = 1 }: Size) {
  return Math.min(1.5, Math.max(1, lettersIn(document.documentElement) * zoom))
}

/** Returns how much the browser enlarges letters whose size is given in pixels, as Firefox can. */
function enlargedAnyway() {
  const fixed = document.createElement('p')
  fixed.style.fontSize = '16px'
  document.documentElement.append(fixed)
  const enlarged = lettersIn(fixed)
  fixed.remove()
  return enlarged
}

const lettersIn = (element: Element) => Number.parseFloat(getComputedStyle(element).fontSize) / 16

/** The size of the page. Until `fitLook` is called, look.css has the units for this size. */
let present: Size = { width: 375, height: 812 }
let quarterTurns: QuarterTurns = 0
const followers = new Set<() => void>()

export function followScreen(listener: () => void) {
  followers.add(listener)
  return () => void followers.delete(listener)
}

const shorterSide = ({ width, height, zoom = 1 }: Size) => Math.min(width, height) * zoom

/** Whether the window has become lower only because people are typing with the on-screen keyboard. */
function isKeyboardOpen(before: Size, now: Size) {
  return isTyping() && now.width === before.width && now.height < before.height
}
