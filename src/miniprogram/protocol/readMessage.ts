/**
 * Reads JSON as mini-programs write it. Some values must be written as decimals, such as 120.0. After reading, 120.0
 * and 120 are the same number, but `isDecimal` still knows which one was written.
 */
export function readMessage(text: string): unknown {
  // Throws if the text is cut off. The patterns below would take very long for such a text.
  const message = JSON.parse(text)
  // Most messages contain no whole number that is written as a decimal.
  if (!decimal.test(text.replaceAll(texts, ''))) return message
  const marked = text.replaceAll(textOrNumber, (token) =>
    token.startsWith('"') || !/[.eE]/.test(token) ? token : `{"${mark}":${token}}`,
  )
  return withoutMarks(JSON.parse(marked))
}

/** Removes the marks, and remembers where they were. */
function withoutMarks(values: Record<string, unknown>) {
  for (const key in values) {
    const value = values[key]
    if (typeof value !== 'object' || value === null) continue
    if (mark in value) {
      values[key] = value[mark]
      decimals.set(values, (decimals.get(values) ?? new Set()).add(key))
    } else withoutMarks(value as Record<string, unknown>)
  }
  return values
}

/** Whether this value was written with a fraction or an exponent. */
export function isDecimal(values: object, key: string) {
  const value = (values as Record<string, unknown>)[key]
  return typeof value === 'number' && (!Number.isInteger(value) || decimals.get(values)?.has(key) === true)
}

/** The keys of an object whose whole numbers were written as decimals. */
const decimals = new WeakMap<object, Set<string>>()

const mark = ' written as a decimal'
const decimal = /\d(?:\.0+(?!\d)|(?:\.\d+)?[eE][+-]?\d)/
const texts = /"[^"\\]*(?:\\.[^"\\]*)*"/g
/** Also finds whole numbers. A pattern for decimals alone would be slow, because it would try again at each digit. */
const textOrNumber = new RegExp(`${texts.source}|-?\\d[\\d.eE+-]*`, 'g')
