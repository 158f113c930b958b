/** A point of a line. `x` and `y` are percentages of the chart's width and height, from its top left corner. */
export interface Point {
  /** The index of the category. */
  readonly index: number
  readonly x: number
  readonly y: number
}

/**
 * Returns the points of a line, with a new list after each null in `values`. The first category is at the left edge,
 * and the last one at the right.
 */
export function pointsOf(values: readonly (number | null)[]): readonly (readonly Point[])[] {
  const runs: Point[][] = [[]]
  for (const [index, value] of values.entries()) {
    const x = values.length > 1 ? (index / (values.length - 1)) * 100 : 50
    if (value === null) runs.push([])
    else runs.at(-1)?.push({ index, x, y: 100 - value })
  }
  return runs.filter(({ length }) => length > 0)
}

/** Returns an SVG path of curves. Each one stays between the heights of the two points that it connects. */
export const smoothPath = (runs: readonly (readonly Point[])[]) => runs.map(curve).join('')

function curve(points: readonly Point[]) {
  const slopes = points.slice(1).map((point, index) => {
    const before = points[index] as Point
    return (point.y - before.y) / (point.x - before.x)
  })
  /** The harmonic mean of the slopes on both sides keeps the curve within its points. */
  const steepness = (index: number) => {
    const [before = 0, after = 0] = [slopes[index - 1] ?? slopes[index], slopes[index] ?? slopes[index - 1]]
    return before * after > 0 ? (2 * before * after) / (before + after) : 0
  }
  return points
    .map(({ x, y }, index) => {
      const before = points[index - 1]
      if (!before) return `M${x} ${y}`
      const third = (x - before.x) / 3
      const leaving = `${before.x + third} ${before.y + third * steepness(index - 1)}`
      return `C${leaving} ${x - third} ${y - third * steepness(index)} ${x} ${y}`
    })
    .join('')
}
