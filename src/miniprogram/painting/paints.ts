import { parseColour } from '../values/colours'
import { isMap, type JsonMap } from '../values/readers'
import { numberAt } from './paths'

/** Reads the colour and the line of a drawing command. Nothing carries over from earlier commands. */
export function readPaint(paint: unknown): Paint {
  const values: JsonMap = isMap(paint) ? paint : {}
  const miterLimit = numberAt(values, 'miterLimit')
  const join = nameIn(['round', 'bevel'], values.strokeJoin, 'StrokeJoin') ?? 'miter'
  return {
    isFilled: values.style === 'PaintingStyle.fill',
    lineWidth: numberAt(values, 'strokeWidth'),
    lineCap: nameIn(['round', 'square'], values.strokeCap, 'StrokeCap') ?? 'butt',
    // With a limit below 1, a pointed corner may not stick out at all, so it is cut off.
    lineJoin: join === 'miter' && miterLimit < 1 ? 'bevel' : join,
    miterLimit: Math.max(1, miterLimit),
    color: withAlpha(parseColour(values.color), alphaOf(values)),
    alpha: alphaOf(values),
  }
}

export interface Paint {
  readonly isFilled: boolean
  readonly lineWidth: number
  readonly lineCap: CanvasLineCap
  readonly lineJoin: CanvasLineJoin
  readonly miterLimit: number
  readonly color: string
  /** The opacity, for pictures only. Everything else is drawn with `color`, which already contains the opacity. */
  readonly alpha: number
}

const nameIn = <const Name extends string>(names: readonly Name[], text: unknown, set: string) =>
  names.find((name) => text === `${set}.${name}`)

const alphaOf = (values: JsonMap) =>
  (values.alpha ?? null) === null ? 1 : Math.max(0, Math.min(1, numberAt(values, 'alpha')))

const withAlpha = (color: string, alpha: number) =>
  alpha < 1
    ? color.slice(0, 7) +
      Math.round(alpha * 255)
        .toString(16)
        .padStart(2, '0')
    : color
