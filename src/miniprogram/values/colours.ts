import { type Reader, toWholeNumber } from './readers'

/** Converts a whole number, or a text that holds one, to a colour. Its bytes are alpha, red, green and blue. */
export const parseColour = (value: unknown) => {
  const argb = ((toWholeNumber(value) ?? 0) >>> 0).toString(16).padStart(8, '0')
  return `#${argb.slice(2)}${argb.slice(0, 2)}`
}

/** Reads a colour of an element. Only texts count as colours. */
export const colour: Reader<string | undefined> = (values, key) => {
  const value = values?.[key]
  return typeof value === 'string' && value !== 'null' ? parseColour(value) : undefined
}

/** Reads a colour in a style or decoration. Numbers count, too. Transparent if there is none. */
export const colourOrClear: Reader<string> = (values, key) => parseColour(values?.[key])
