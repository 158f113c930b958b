import { expect, test } from 'vitest'
import { isWideScreen, layoutOf, scaleOf, screenInfoOf } from './layout'

test.each([
  { width: 599, height: 900, layout: 'phone', isWide: true, isTablet: false },
  { width: 600, height: 900, layout: 'tablet', isWide: true, isTablet: false },
  { width: 900, height: 420, layout: 'phone', isWide: false, isTablet: false },
  { width: 550, height: 1000, layout: 'phone', isWide: true, isTablet: true },
  { width: 549, height: 1000, layout: 'phone', isWide: false, isTablet: true },
  { width: 1194, height: 834, layout: 'tablet', isWide: true, isTablet: true },
  { width: 796, height: 498, zoom: 1.5, layout: 'tablet', isWide: true, isTablet: true },
])('$width × $height is a $layout', ({ layout, isWide, isTablet, ...size }) => {
  expect(layoutOf(size)).toBe(layout)
  expect(isWideScreen(size)).toBe(isWide)
  expect(screenInfoOf(size, 'ios')).toEqual({ isTablet, isPhone: !isTablet, isIos: true, isAndroid: false })
})

test.each([
  ['phone', { width: 390, height: 844 }, 16.64, 16.63],
  ['phone on its side', { width: 844, height: 390 }, 16.63, 16.64],
  ['phone with two applications', { width: 390, height: 380 }, 16, 16.21],
  ['tablet of the design', { width: 1194, height: 834 }, 16, 16],
  ['tablet upright', { width: 834, height: 1194 }, 16, 16],
])('16 units on a %s', (_, size, width, height) => {
  const scale = scaleOf(size)
  expect(16 * scale.width).toBeCloseTo(width, 2)
  expect(16 * scale.height).toBeCloseTo(height, 2)
})
