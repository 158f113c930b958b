import { type Reader, strictText, Unreadable } from './readers'

/** A place in a box: -1 is left or top, 1 is right or bottom. */
export interface Point {
  readonly x: number
  readonly y: number
}

const points: Readonly<Record<string, Point>> = {
  topLeft: { x: -1, y: -1 },
  topCenter: { x: 0, y: -1 },
  topRight: { x: 1, y: -1 },
  centerLeft: { x: -1, y: 0 },
  center: { x: 0, y: 0 },
  centerRight: { x: 1, y: 0 },
  bottomLeft: { x: -1, y: 1 },
  bottomCenter: { x: 0, y: 1 },
  bottomRight: { x: 1, y: 1 },
}

const centre: Point = { x: 0, y: 0 }

export const pointNamed = (name: unknown, initial = centre) =>
  (typeof name === 'string' && Object.hasOwn(points, name) && points[name]) || initial

/** Reads one of nine names. Anything else is the centre. */
export const alignmentFromName: Reader<Point> = (values, key) => pointNamed(strictText(values, key))

/** Reads where a gradient begins or ends. Unknown names mean the top left corner. Here, "center" is unknown, too. */
export const gradientPoint: Reader<Point> = (values, key) =>
  values?.[key] === 'center' ? (points.topLeft as Point) : pointNamed(values?.[key], points.topLeft)

/** Reads a name, or a point such as "Alignment(0.5, -1)". */
export const alignment: Reader<Point> = (values, key) => parseAlignmentText(strictText(values, key))

export function parseAlignmentText(text = ''): Point {
  if (!text.startsWith('Alignment(')) return pointNamed(text)
  const [x, y] = numbersIn(text, 'Alignment(')
  if (x === undefined || y === undefined) throw new Unreadable('A point needs two numbers')
  return { x, y }
}

/** Returns the numbers in a text such as "Offset(2, 3)". If a part isn't a number, it becomes 0. */
export const numbersIn = (text: string, opening: string) =>
  text
    .replaceAll(opening, '')
    .replaceAll(')', '')
    .split(',')
    .map((part) => Number(part.trim() || Number.NaN) || 0)
