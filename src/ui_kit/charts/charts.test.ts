import { expect, test } from 'vitest'
import { pointsOf, smoothPath } from './lines'
import { scaledAxis } from './scaledAxis'

test.each([
  [0, 15, 5, 15],
  [75, 15, 5, 15],
  [76, 15, 5, 20],
  [101, 15, 5, 25],
  [25, 5, 5, 5],
  [26, 5, 5, 10],
  [126, 5, 5, 30],
  [0, 1, 1, 1],
  [12, 1, 1, 3],
])('a highest column of %i, steps from %i on in units of %i: a step of %i', (highest, least, unit, step) => {
  expect(scaledAxis(highest, least, unit)).toBe(step)
})

test('a line ends at a gap, and a single month is a point', () => {
  const runs = pointsOf([80, null, 50, 50, null])
  expect(runs.map((run) => run.map(({ index, x, y }) => [index, x, y]))).toEqual([
    [[0, 0, 20]],
    [
      [2, 50, 50],
      [3, 75, 50],
    ],
  ])
  expect(smoothPath(runs).match(/M/g)).toHaveLength(2)
})

test('a curve stays between its points', () => {
  const heights = [0, 100, 100, 10, 20]
  const ends = smoothPath(pointsOf(heights))
    .split(/[MC]/)
    .slice(1)
    .map((part) => part.split(' ').filter((_, index) => index % 2 === 1))
  for (const [index, part] of ends.entries()) {
    const between = [heights[index - 1] ?? heights[0], heights[index]].map((height) => 100 - Number(height))
    for (const y of part.map(Number)) {
      expect(y).toBeGreaterThanOrEqual(Math.min(...between) - 1e-9)
      expect(y).toBeLessThanOrEqual(Math.max(...between) + 1e-9)
    }
  }
})
