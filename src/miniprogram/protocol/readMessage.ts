/**
 * Reads JSON as mini-programs write it. Some of their values must be written as decimals, 120.0 and not 120, which
 * are one number once they are read: `isDecimal` still knows.
 */
export function readMessage(text: string): unknown {
  // Refuses a text without its end, for which the patterns below would look again and again.
  const message = JSON.parse(text)
  // Most messages have none.
  if (!decimal.test(text.replaceAll(texts, ''))) return message
  const marked = text.replaceAll(textOrNumber, (token) =>
    token.startsWith('"') || !/[.eE]/.test(token) ? token : `{"${mark}":${token}}`,
  )
  return withoutMarks(JSON.parse(marked))
}

/** Takes the marks out, and remembers where they were. */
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
/** Whole numbers, too: a pattern for decimals alone would begin anew at each of their digits. */
const textOrNumber = new RegExp(`${texts.source}|-?\\d[\\d.eE+-]*`, 'g')
