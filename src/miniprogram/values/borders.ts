import type { CSSProperties } from 'react'
import { colourOrClear } from './colours'
import { parseBorderRadius, parseRadiusTextOrSquare } from './lengths'
import {
  choice,
  isMap,
  type JsonMap,
  number,
  or,
  type Reader,
  raw,
  read,
  required,
  strictDecimal,
  strictMap,
  strictText,
  text,
  Unreadable,
} from './readers'

/** The line around or under a field, or around a tile. It takes no room. */
export interface FieldBorder {
  readonly kind: 'outline' | 'underline' | 'none'
  readonly width: number
  readonly color: string
  readonly radius: string
}

const none: FieldBorder = { kind: 'none', width: 0, color: 'transparent', radius: '0px' }

export function borderStyle({ kind, width, color, radius }: FieldBorder): CSSProperties {
  const line = kind === 'outline' ? `inset 0 0 0 ${width}px` : `inset 0 -${width}px 0`
  return { borderRadius: radius, boxShadow: kind === 'none' || width === 0 ? undefined : `${line} ${color}` }
}

const lineTable = { color: colourOrClear, width: or(number, 1), style: required(choice('none', 'solid')) }

/**
 * Reads a border in the decoration of a "text_field". Refuses a border that doesn't describe its line, even if no line
 * is drawn.
 */
export const fieldBorder: Reader<FieldBorder | undefined> = (values, key) => {
  const border = strictMap(values, key)
  if (!border) return undefined
  const line = read(lineTable, required(strictMap)(border, 'borderSide'))
  const kind = { OutlineInputBorder: 'outline', UnderlineInputBorder: 'underline' }[`${border.type}`]
  if (!kind) return none
  if (kind === 'outline') required(number)(border, 'gapPadding')
  const radius = parseRadiusTextOrSquare(required(strictText)(border, 'borderRadius'))
  const { color, width, style } = line
  return { kind: kind as 'outline', color, radius, width: style === 'solid' ? width : 0 }
}

/**
 * Reads a border of an "editable_text" or "expansion_tile". Scripts write it inside the `decoration` of the element,
 * and in another form than for a "text_field".
 */
export const decorationBorder: Reader<FieldBorder | undefined> = (values, key) => {
  const border = strictMap(strictMap(values ?? {}, 'decoration') ?? {}, key)
  return border && decorationBorders[`${border.type}`]?.(border)
}

const decorationBorders: Readonly<Record<string, (border: JsonMap) => FieldBorder>> = {
  'OutlineInputBorder()': (border) => ({
    ...lineOf(border, required(strictDecimal)),
    kind: 'outline',
    radius: parseBorderRadius(`${text(partsOf(border), 'borderRadius')}`) ?? '4px',
  }),
  'UnderlineInputBorder()': (border) => ({
    ...lineOf(border, required(strictDecimal)),
    kind: 'underline',
    radius: '4px 4px 0 0',
  }),
  'ShapeBorder()': (border) => ({
    ...lineOf(border, or(number, 0)),
    kind: 'outline',
    radius: parseBorderRadius(`${text(partsOf(border), 'borderRadius')}`) ?? '4px',
  }),
  '_NoInputBorder()': () => none,
}

function partsOf({ attributes }: JsonMap) {
  if (!isMap(attributes)) throw new Unreadable('A border has no attributes')
  return attributes
}

function lineOf(border: JsonMap, readWidth: Reader<number>) {
  const side = required(strictMap)(partsOf(border), 'borderSide')
  const { color, width, style } = read({ color: colourOrClear, width: readWidth, style: raw }, side)
  return { color, width: style === 'solid' ? width : 0 }
}
