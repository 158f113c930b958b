import { expect, test } from 'vitest'
import { PageLayout } from './PageLayout'

const pane = { width: 400, height: 800 }
const upright = 400 / 500

test('pages are below each other, as large as the pane allows', () => {
  const layout = new PageLayout({ ratios: [upright, 2, 0.25], pane, scale: 1 })
  expect([0, 1, 2].map((index) => layout.boxOf(index))).toEqual([
    { left: 0, top: 0, width: 400, height: 500 },
    { left: 0, top: 508, width: 400, height: 200 },
    { left: 100, top: 716, width: 200, height: 800 },
  ])
  expect(layout).toMatchObject({ width: 400, height: 1516 })
  expect([-50, 507, 508, 9999].map((y) => layout.pageAt(y))).toEqual([0, 0, 1, 2])
  expect(new PageLayout({ ratios: [2], pane, scale: 1 }).boxOf(0).top).toBe(300)
})

test('a place on a page can be found again after the size has changed', () => {
  const before = new PageLayout({ ratios: Array(2000).fill(upright), pane, scale: 1 })
  const place = before.placeAt({ x: 100, y: 508 * 1500 + 250 })
  expect(place).toEqual({ index: 1500, x: 0.25, y: 0.5 })
  const after = new PageLayout({ ratios: Array(2000).fill(upright), pane, scale: 3 })
  expect(after.pointOf(place)).toEqual({ x: 300, y: 1508 * 1500 + 750 })
})

test('the first page is read at the beginning, the last at the end, and turning the pages keeps the place', () => {
  const layout = new PageLayout({ ratios: Array(12).fill(2), pane, scale: 1 })
  const end = layout.height - pane.height
  expect([0, end].map((y) => layout.placeRead({ x: 0, y }).index)).toEqual([0, 11])
  const place = layout.placeRead({ x: 0, y: 900 })
  expect(layout.scrollTo(place).y).toBeCloseTo(900)
  const turned = new PageLayout({ ratios: Array(12).fill(0.5), pane, scale: 1 })
  expect(turned.placeRead(turned.scrollTo(place))).toMatchObject({ index: place.index })
})
