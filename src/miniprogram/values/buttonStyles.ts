import { alignment, pointNamed } from './alignments'
import { colourOrClear, parseColour } from './colours'
import { parseDurationText } from './durations'
import { fourSides, type Insets, parseInsets, parseRadiusTextOrSquare } from './lengths'
import {
  isMap,
  type JsonMap,
  number,
  parseJson,
  type Reader,
  raw,
  read,
  required,
  strictMap,
  strictText,
  toNumber,
  Unreadable,
  type ValuesOf,
} from './readers'
import { parseTextStyle, textStyleOrPlain } from './styles'

/** The look that a script wants for a button. Undefined values are replaced by those of the application. */
export type ButtonStyle = Partial<
  ValuesOf<typeof typedTable> & ValuesOf<typeof typedIcons> & ValuesOf<typeof generalTable>
>

/**
 * Reads the style of a button. If its `type` names a kind of button, it contains plain values. Any other style contains
 * only texts.
 */
export const buttonStyle: Reader<ButtonStyle | undefined> = (values, key) => {
  const style = strictMap(values, key)
  if (!style) return undefined
  if (style.type === 'TextButton') return read({ ...typedTable, ...typedIcons }, style)
  if (/^(Elevated|Outlined)Button$/.test(`${style.type}`)) return read(typedTable, style)
  return read(
    generalTable,
    Object.fromEntries(Object.entries(style).map(([key, value]) => [key, unwrapped(value)])),
  )
}

/** Returns the value in "MaterialStatePropertyAll(4294967295)". It holds for all states of the button. */
const unwrapped = (value: unknown) =>
  typeof value === 'string' && value.startsWith('MaterialStatePropertyAll(') ? value.slice(25, -1) : value

// ---- lines and shapes ----

const sideTable = { color: colourOrClear, width: required(number), style: raw }

/** A line that isn't drawn has a width of 0. */
const side = (value: JsonMap) => {
  const { color, width, style } = read(sideTable, value)
  return { color, width: style === 'solid' ? width : 0 }
}

const shapes: Readonly<
  Record<string, (radius: string) => { readonly radius: string; readonly corner?: string }>
> = {
  RoundedRectangleBorder: (radius) => ({ radius }),
  BeveledRectangleBorder: (radius) => ({ radius, corner: 'bevel' }),
  ContinuousRectangleBorder: (radius) => ({ radius, corner: 'squircle' }),
  CircleBorder: () => ({ radius: '50%' }),
  StadiumBorder: () => ({ radius: '999px' }),
}

function shape({ borderSide, borderRadius, type }: JsonMap) {
  if (!isMap(borderSide)) return undefined
  if (typeof borderRadius !== 'string') throw new Unreadable('The shape has no borderRadius')
  const make = shapes[`${type}`]
  return make && { ...make(parseRadiusTextOrSquare(borderRadius)), side: side(borderSide) }
}

// ---- sizes and insets ----

/** Reads a text such as "Size(64, 36)". The first five letters and the last one aren't checked. */
function buttonSize(text: string) {
  const [width, height] = text.slice(5, -1).split(',').map(toNumber)
  if (width === undefined || height === undefined) throw new Unreadable('A size needs two numbers')
  return { width, height }
}

function buttonInsets(text: string): Insets | undefined {
  if (text.startsWith('EdgeInsets(') && !fourSides(text, 'EdgeInsets(')) {
    throw new Unreadable('Insets need four numbers')
  }
  return parseInsets(text)
}

// ---- for both forms of a style ----

/** Reads a value from a text. Undefined if there is none. */
const from =
  <Value>(convert: (text: string) => Value): Reader<Value | undefined> =>
  (values, key) => {
    const text = strictText(values, key)
    return text === undefined ? undefined : convert(text)
  }

const fromMap =
  <Value>(convert: (map: JsonMap) => Value): Reader<Value | undefined> =>
  (values, key) => {
    const map = strictMap(values, key)
    return map && convert(map)
  }

/** Reads a map that is written as JSON text. */
const fromJson = <Value>(convert: (map: JsonMap) => Value) =>
  from((text) => {
    const map = parseJson(text)
    if (!isMap(map)) throw new Unreadable('A part of the style is no map')
    return convert(map)
  })

const sizes = { minimumSize: from(buttonSize), fixedSize: from(buttonSize), maximumSize: from(buttonSize) }

const typedTable = {
  ...sizes,
  textStyle: textStyleOrPlain,
  foregroundColor: colourOrClear,
  backgroundColor: colourOrClear,
  disabledForegroundColor: colourOrClear,
  disabledBackgroundColor: colourOrClear,
  shadowColor: colourOrClear,
  elevation: number,
  padding: from((text): Insets => buttonInsets(text) ?? [0, 0, 0, 0]),
  side: fromMap(side),
  shape: fromMap(shape),
  alignment,
  animationDuration: from(parseDurationText),
}

/** Only text buttons have colours for their icons. */
const typedIcons = { iconColor: colourOrClear, disabledIconColor: colourOrClear }

const colourIn = from(parseColour)

const generalTable = {
  ...sizes,
  textStyle: fromJson(parseTextStyle),
  foregroundColor: colourIn,
  backgroundColor: colourIn,
  overlayColor: colourIn,
  shadowColor: colourIn,
  iconColor: colourIn,
  elevation: from(toNumber),
  iconSize: from(toNumber),
  padding: from(buttonInsets),
  side: fromJson(side),
  shape: fromJson(shape),
  alignment: from((text) => pointNamed(text)),
  animationDuration: from(parseDurationText),
}
