import { equal } from '../../models/equality'
import { deviceOs } from '../../platform/device'
import { heldDevice } from '../../platform/orientation'
import { measureAlongPage, type QuarterTurns } from '../../platform/turnedGeometry'
import { quarterTurnsOf } from '../orientation/quarterTurns'

/** Phone and tablet differ in frame, not in logic: a frame asks `useLayout()`, the rest is CSS. */
export type Layout = 'phone' | 'tablet'

export interface Size {
  readonly width: number
  readonly height: number
}

/** For code outside components. */
export const isTabletLayout = () => layoutOf(present) === 'tablet'
export const scaleWidth = (units: number) => units * scaleOf(present).width
export const scaleHeight = (units: number) => units * scaleOf(present).height
export const screenInfo = () => screenInfoOf(present)
export const screenSize = () => present

/** How far the page is turned against the window, in quarters clockwise. */
export const pageTurns = () => quarterTurns

// Three boundaries between small and large, which disagree for sizes in between: each belongs to what asks it.

/** Tablet from 600 on the shorter side, so turning the device changes nothing. */
export const layoutOf = (size: Size): Layout => (shorterSide(size) >= 600 ? 'tablet' : 'phone')

/**
 * Wide screens get the larger of two text sizes, and the tablet's design screen. In components:
 * `isWideScreen(useScreenSize())`.
 */
export const isWideScreen = (size: Size = present) => shorterSide(size) >= 550

/** By the diagonal, in inches. */
export function screenInfoOf({ width, height }: Size, os = deviceOs()) {
  const inches = Math.hypot(width, height) / 160
  return { isTablet: inches >= 7, isPhone: inches < 7, isIos: os === 'ios', isAndroid: os === 'android' }
}

/**
 * One unit of the design screen in this window; font sizes follow the width. The design shows phones upright
 * and tablets lying, and turns with the device.
 */
export function scaleOf(size: Size): Size {
  const design = isWideScreen(size) ? { long: 1194, short: 834 } : { long: 812, short: 375 }
  const isUpright = size.width <= size.height
  return {
    width: size.width / (isUpright ? design.short : design.long),
    height: size.height / (isUpright ? design.long : design.short),
  }
}

/** Keeps the sizes of look.css and all layouts in step with the window. Called once, at start-up. */
export function followWindow() {
  let measured = present
  const adopt = (size: Size) => {
    if (isKeyboardOpen(measured, size)) return
    const turns = turnsIn(size)
    if (equal(size, measured) && turns === quarterTurns) return
    measured = size
    quarterTurns = turns
    present = turns ? { width: size.height, height: size.width } : size
    measureAlongPage(turns, present)
    fitLook(present)
    for (const follower of [...followers]) follower()
  }
  const measure = () => adopt(windowSize())
  window.addEventListener('resize', measure)
  screen.orientation?.addEventListener('change', measure)
  // The window may really have become lower meanwhile. The keyboard takes a moment to close.
  document.addEventListener('focusout', () => setTimeout(measure, 500))
  // Somebody may type already.
  if (window.firstSize) adopt(window.firstSize)
  measure()
}

declare global {
  interface Window {
    /** Of the page that people saw before the application had come. */
    firstSize?: Size
  }
}

export const windowSize = (): Size => ({ width: window.innerWidth, height: window.innerHeight })

/** How far the page has to be turned in a window of this size, as the device is held now. */
export const turnsIn = (size: Size) => quarterTurnsOf(size, heldDevice(), layoutOf)

/** Gives look.css the units and the layout for a page of this size. */
export function fitLook(page: Size) {
  const { style, dataset } = document.documentElement
  const scale = scaleOf(page)
  style.setProperty('--w', `${scale.width}px`)
  style.setProperty('--h', `${scale.height}px`)
  dataset.layout = layoutOf(page)
}

/** At first the size for which look.css has its first values. */
let present: Size = { width: 375, height: 812 }
let quarterTurns: QuarterTurns = 0
const followers = new Set<() => void>()

export function followScreen(listener: () => void) {
  followers.add(listener)
  return () => void followers.delete(listener)
}

const shorterSide = ({ width, height }: Size) => Math.min(width, height)

/** The on-screen keyboard shortens the window while somebody types. That is no other device. */
function isKeyboardOpen(before: Size, now: Size) {
  const field = document.activeElement
  const isTyping =
    field instanceof HTMLElement && (field.isContentEditable || field.matches('input, textarea'))
  return isTyping && now.width === before.width && now.height < before.height
}
