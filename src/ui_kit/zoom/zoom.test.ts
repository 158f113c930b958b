import { expect, test } from 'vitest'
import { unzoomed, zoomedAt, zoomedBy } from './zoom'

const size = { width: 300, height: 600 }
const at = (...places: [number, number][]) => places.map(([x, y]) => ({ x, y }))

test('the picture follows the fingers', () => {
  const before = at([100, 300], [200, 300])
  const wider = zoomedBy(unzoomed, { before, after: at([50, 300], [250, 300]), size })
  expect(wider).toEqual({ scale: 2, x: -1 / 2, y: -1 / 2 })
  expect(zoomedBy(wider, { before: at([10, 10]), after: at([30, 0]), size })).toEqual({
    scale: 2,
    x: -130 / 300,
    y: -310 / 600,
  })
})

test('a picture grows to five times its size and never leaves its page', () => {
  const before = at([140, 300], [160, 300])
  expect(zoomedBy(unzoomed, { before, after: at([0, 300], [300, 300]), size }).scale).toBe(5)
  expect(zoomedBy(unzoomed, { before, after: at([149, 300], [151, 300]), size })).toEqual(unzoomed)
  const corner = zoomedAt({ x: 300, y: 600 }, size)
  expect(zoomedBy(corner, { before: at([100, 100]), after: at([0, 0]), size })).toEqual(corner)
})
