import type { CSSProperties } from 'react'
import { gradientPoint, numbersIn, type Point } from './alignments'
import { colourOrClear, parseColour } from './colours'
import { strictRadius } from './lengths'
import {
  isMap,
  type JsonMap,
  mapOf,
  type Reader,
  read,
  required,
  strictList,
  strictMap,
  strictText,
  toNumber,
  Unreadable,
} from './readers'

// ---- texts ----

const weights = ['100', '200', '300', '400', '500', '600', '700', '800', '900'] as const

/**
 * Converts the style of a text. By default, the text is black and 14 pixels high. Everything else follows the
 * surroundings.
 */
export function parseTextStyle(style: JsonMap = {}): CSSProperties {
  const { fontSize, fontFamily, fontWeight, letterSpacing, wordSpacing, height } = style
  return {
    color: typeof style.color === 'string' ? parseColour(style.color) : '#000000',
    fontSize: typeof fontSize === 'number' ? fontSize : 14,
    ...(typeof fontFamily === 'string' && { fontFamily }),
    ...(typeof fontWeight === 'string' && { fontWeight: parseFontWeight(fontWeight) }),
    ...(style.fontStyle === 'FontStyle.italic' && { fontStyle: 'italic' }),
    ...(typeof letterSpacing === 'number' && { letterSpacing }),
    ...(typeof wordSpacing === 'number' && { wordSpacing }),
    ...(typeof height === 'number' && { lineHeight: height }),
    ...(style.decoration === 'TextDecoration.lineThrough' && { textDecoration: 'line-through' }),
    ...(style.decoration === 'TextDecoration.underline' && { textDecoration: 'underline' }),
    ...(typeof style.backgroundColor === 'string' && { background: parseColour(style.backgroundColor) }),
  }
}

export const parseFontWeight = (text: string) =>
  weights.find((weight) => text === `FontWeight.w${weight}`) ?? '100'

export const textStyle: Reader<CSSProperties | undefined> = (values, key) => {
  const style = strictMap(values, key)
  return style && parseTextStyle(style)
}

export const textStyleOrPlain: Reader<CSSProperties> = (values, key) => parseTextStyle(strictMap(values, key))

// ---- boxes ----

/** Frame, corners, shadows and colours of a box. */
const decorationTable = {
  color: colourOrClear,
  gradient: readGradient,
  borderRadius: strictRadius,
  border: (values: JsonMap | undefined, key: string) => {
    const border = strictMap(values, key)
    return border && borderOf(border)
  },
  boxShadow: (values: JsonMap | undefined, key: string) => strictList(values, key)?.map(shadowOf).join(', '),
}

export const boxDecoration = mapOf(decorationTable)

/**
 * Returns styles for a layer of its own, behind or in front of the content. On such a layer, a frame takes no room from
 * the content.
 */
export const decorationStyle = (
  decoration: ReturnType<typeof boxDecoration>,
  fill = decoration?.color,
): CSSProperties => ({
  backgroundColor: fill,
  backgroundImage: decoration?.gradient,
  borderRadius: decoration?.borderRadius,
  boxShadow: decoration?.boxShadow,
  ...decoration?.border,
})

const sides = ['top', 'right', 'bottom', 'left'] as const

const borderOf = (border: JsonMap): CSSProperties => ({
  borderStyle: 'solid',
  borderWidth: sides.map((side) => `${toNumber(border[`${side}Width`]) ?? 0}px`).join(' '),
  borderColor: sides.map((side) => parseColour(border[`${side}Color`])).join(' '),
})

function shadowOf(value: unknown) {
  if (!isMap(value)) throw new Unreadable('A shadow is of another kind')
  const [x, y] = parseOffset(strictText(value, 'offset'))
  return `${x}px ${y}px ${toNumber(value.blurRadius) ?? 0}px ${parseColour(value.color)}`
}

/** Reads a text such as "Offset(2, 3)". Any other text means no offset. */
export function parseOffset(text?: string): readonly [x: number, y: number] {
  if (!text?.startsWith('Offset(')) return [0, 0]
  const [x, y] = numbersIn(text, 'Offset(')
  if (x === undefined || y === undefined) throw new Unreadable('An offset needs two numbers')
  return [x, y]
}

// ---- gradients ----

const gradientTable = {
  begin: gradientPoint,
  end: gradientPoint,
  colors: required(strictList),
  stops: strictList,
}

function readGradient(values: JsonMap | undefined, key: string) {
  const gradient = values?.[key]
  if (!isMap(gradient)) return undefined
  const { begin, end, colors, stops } = read(gradientTable, gradient)
  const colours = colors.map(parseColour)
  const places = stops?.map((stop) => (typeof stop === 'number' ? stop : 0))
  if (gradient.classname !== 'RadialGradient') return linearGradient(begin, end, colours, places)
  return `radial-gradient(circle closest-side, ${stopsOf(colours, places)})`
}

/** Returns a CSS `background-image`. The first and last colours continue beyond the ends. */
export function linearGradient(
  begin: Point,
  end: Point,
  colours: readonly string[],
  stops?: readonly number[],
) {
  const [x, y] = [Math.sign(end.x - begin.x), Math.sign(end.y - begin.y)]
  if (x === 0 && y === 0) return `linear-gradient(${colours.at(-1)} 0 0)`
  const direction = [['top', '', 'bottom'][y + 1], ['left', '', 'right'][x + 1]].filter(Boolean).join(' ')
  // Returns where a point is along the gradient: 0 at the side or corner where CSS begins, 1 at the opposite one.
  const placeOf = (point: Point) => ((point.x * x + point.y * y) / (Math.abs(x) + Math.abs(y)) + 1) / 2
  return `linear-gradient(to ${direction}, ${stopsOf(colours, stops, placeOf(begin), placeOf(end))})`
}

const stopsOf = (colours: readonly string[], stops?: readonly number[], from = 0, to = 1) =>
  colours
    .map((colour, index) => {
      const place = stops?.[index] ?? index / Math.max(1, colours.length - 1)
      return `${colour} ${(from + place * (to - from)) * 100}%`
    })
    .join(', ')
