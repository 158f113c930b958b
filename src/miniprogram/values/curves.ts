/** Returns how far something has moved after a part of the time. Both go from 0 to 1. */
export type Curve = (part: number) => number

const linear: Curve = (part) => part

/** Moves like a ball that falls, and then bounces three times. */
const bounce: Curve = (part) => {
  const arc = (turn: number, height: number) => 7.5625 * (part - turn / 2.75) ** 2 + height
  if (part < 1 / 2.75) return arc(0, 0)
  if (part < 2 / 2.75) return arc(1.5, 0.75)
  if (part < 2.5 / 2.75) return arc(2.25, 0.9375)
  return arc(2.625, 0.984375)
}

const elastic =
  (period: number): Curve =>
  (part) =>
    2 ** (-10 * part) * Math.sin(((part - period / 4) * 2 * Math.PI) / period) + 1

const reversed =
  (curve: Curve): Curve =>
  (part) =>
    1 - curve(1 - part)

const bothWays =
  (curve: Curve): Curve =>
  (part) =>
    part < 0.5 ? reversed(curve)(part * 2) / 2 : curve(part * 2 - 1) / 2 + 0.5

const curves: Readonly<Record<string, Curve>> = {
  _Linear: linear,
  _DecelerateCurve: (part) => 1 - (1 - part) ** 2,
  _BounceInCurve: reversed(bounce),
  _BounceOutCurve: bounce,
  _BounceInOutCurve: bothWays(bounce),
  'ElasticInCurve(0.4)': reversed(elastic(0.4)),
  'ElasticOutCurve(0.4)': elastic(0.4),
  'ElasticInOutCurve(0.4)': bothWays(elastic(0.4)),
}

/** Returns the curve with this name, `linear` for an unknown one. Undefined for a "Cubic" without its four numbers. */
export function parseCurve(text: string): Curve | undefined {
  if (!text.startsWith('Cubic')) return (Object.hasOwn(curves, text) && curves[text]) || linear
  const numbers = text.slice(6, -1).split(',').map(Number)
  return numbers.length >= 4 && !numbers.some(Number.isNaN)
    ? cubic(numbers as [number, number, number, number])
    : undefined
}

/** A Bézier curve from (0, 0) to (1, 1). The numbers are its two control points. */
function cubic([a, b, c, d]: readonly [number, number, number, number]): Curve {
  const between = (first: number, second: number, at: number) =>
    3 * first * (1 - at) ** 2 * at + 3 * second * (1 - at) * at ** 2 + at ** 3
  return (part) => {
    let [start, end] = [0, 1]
    while (end - start > 1e-4) {
      const middle = (start + end) / 2
      if (between(a, c, middle) < part) start = middle
      else end = middle
    }
    return part <= 0 ? 0 : part >= 1 ? 1 : between(b, d, (start + end) / 2)
  }
}
