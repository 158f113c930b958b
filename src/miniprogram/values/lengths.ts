import type { CSSProperties } from 'react'
import { numbersIn } from './alignments'
import { isMap, type JsonMap, type Reader, strictText, toNumber, Unreadable } from './readers'

// ---- insets ----

/** In the order of CSS: from the top clockwise. */
export type Insets = readonly [top: number, right: number, bottom: number, left: number]

export const paddingOf = (insets?: Insets) => insets?.map((side) => `${side}px`).join(' ')

/**
 * Reads a text such as "EdgeInsets.all(8)", "EdgeInsets(1, 2, 3, 4)" or "EdgeInsets.zero". Four numbers are for the
 * left, the top, the right and the bottom.
 */
export function parseInsets(text: string): Insets | undefined {
  if (text.startsWith('EdgeInsets.all(')) {
    const [side = 0] = numbersIn(text, 'EdgeInsets.all(')
    return [side, side, side, side]
  }
  if (text.startsWith('EdgeInsets(')) return fourSides(text, 'EdgeInsets(')
  return text.endsWith('zero') ? [0, 0, 0, 0] : undefined
}

export function fourSides(text: string, opening: string): Insets | undefined {
  const [left = 0, top = 0, right = 0, bottom] = numbersIn(text, opening)
  return bottom === undefined ? undefined : [top, right, bottom, left]
}

/** Reads the insets of an element. If the element has a `decoration`, `contentPadding` reads them there. */
export const insets: Reader<Insets | undefined> = (values, key) => {
  const value = values?.[key]
  return typeof value === 'string' && !values?.decoration ? parseInsets(value) : undefined
}

/** Reads the insets in the `decoration` of an element. */
export const contentPadding: Reader<Insets | undefined> = (values) =>
  isMap(values?.decoration) ? insets(values.decoration, 'contentPadding') : undefined

/** Reads insets in the decoration of a field. They may also depend on the direction of the text. */
export function parseInsetsText(text = ''): CSSProperties | undefined {
  const directional = 'EdgeInsetsDirectional('
  if (text.length < 4) return undefined
  if (!text.startsWith(directional)) return { padding: paddingOf(parseInsets(text)) }
  const sides = fourSides(text, directional)
  if (!sides) return undefined
  const [top, end, bottom, start] = sides
  return { paddingBlock: `${top}px ${bottom}px`, paddingInline: `${start}px ${end}px` }
}

// ---- corners ----

export function parseBorderRadius(text: string): string | undefined {
  for (const opening of ['BorderRadius.circular(', 'BorderRadius.all(']) {
    if (text.startsWith(opening)) return `${numberIn(text.replaceAll(opening, '').replaceAll(')', ''))}px`
  }
  if (!text.startsWith('BorderRadius.only(')) return undefined
  const corners = text.replaceAll(/BorderRadius\.only\(|Radius\.circular\(|\)/g, '')
  return ['topLeft', 'topRight', 'bottomRight', 'bottomLeft']
    .map((corner) => `${numberIn(new RegExp(`${corner}: ([0-9|.]+)`).exec(corners)?.[1])}px`)
    .join(' ')
}

export const parseRadiusTextOrSquare = (text: string) => parseBorderRadius(text) ?? '0px'

export const radius: Reader<string | undefined> = (values, key) => {
  const value = values?.[key]
  return typeof value === 'string' ? parseBorderRadius(value) : undefined
}

/** Like `radius`, but refuses a value that isn't a text. */
export const strictRadius: Reader<string | undefined> = (values, key) => {
  const text = strictText(values, key)
  return text === undefined ? undefined : parseBorderRadius(text)
}

const numberIn = (text = '') => Math.max(0, toNumber(text) ?? 0)

// ---- sizes ----

/** Returns the size of a node, which is in its `constraints`, not in its attributes. */
export function readNodeSize({ constraints }: JsonMap) {
  const width = isMap(constraints) ? toNumber(constraints.w) : undefined
  const height = isMap(constraints) ? toNumber(constraints.h) : undefined
  return width === undefined || height === undefined ? { width: 0, height: 0 } : { width, height }
}

/** Reads a text such as "Size(Infinity, 56)". */
export const size: Reader<{ width: number; height: number } | undefined> = (values, key) => {
  const text = values?.[key]
  if (typeof text !== 'string' || !text.startsWith('Size(')) return undefined
  const [width, height] = numbersIn(text, 'Size(')
  if (width === undefined || height === undefined) throw new Unreadable('A size needs two numbers')
  return { width, height }
}

/** Reads limits of width and height: "BoxConstraints(w=40.0, 0.0<=h<=56.0)". */
export function parseConstraintsText(text?: string) {
  if (!text || text === 'null') return undefined
  const infinite = Number.POSITIVE_INFINITY
  if (text.includes('biggest')) {
    return { minWidth: infinite, maxWidth: infinite, minHeight: infinite, maxHeight: infinite }
  }
  const [minWidth, maxWidth] = limitsOf('w', text)
  const [minHeight, maxHeight] = limitsOf('h', text)
  return { minWidth, maxWidth, minHeight, maxHeight }
}

/** Reads limits of width and height, and returns them as CSS properties. */
export const sizeLimits: Reader<CSSProperties | undefined> = (values, key) => {
  const limits = Object.entries(parseConstraintsText(strictText(values, key)) ?? {})
  if (limits.length === 0) return undefined
  const inCss = (name: string, limit: number) =>
    Number.isFinite(limit) ? limit : name.startsWith('min') ? '100%' : undefined
  return Object.fromEntries(limits.map(([name, limit]) => [name, inCss(name, limit)]))
}

function limitsOf(axis: 'w' | 'h', text: string): readonly [min: number, max: number] {
  const fixed = new RegExp(`\\b${axis}=([\\d.]+)`).exec(text)?.[1]
  if (fixed) return [Number(fixed), Number(fixed)]
  const [, min, max] = new RegExp(`([\\d.]+)<=${axis}<=([\\d.]+|Infinity)`).exec(text) ?? []
  return [Number(min ?? 0), Number(max ?? Number.POSITIVE_INFINITY)]
}
