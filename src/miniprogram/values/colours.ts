import { type Reader, toWholeNumber } from './readers'

/** The colour that a whole number stands for, or a text that holds one: alpha, red, green and blue. */
export const parseColour = (value: unknown) => {
  const argb = ((toWholeNumber(value) ?? 0) >>> 0).toString(16).padStart(8, '0')
  return `#${argb.slice(2)}${argb.slice(0, 2)}`
}

/** Of an element: only a text is a colour. */
export const colour: Reader<string | undefined> = (values, key) => {
  const value = values?.[key]
  return typeof value === 'string' && value !== 'null' ? parseColour(value) : undefined
}

/** Inside of styles and decorations: a number too, and transparent when there is none. */
export const colourOrClear: Reader<string> = (values, key) => parseColour(values?.[key])
