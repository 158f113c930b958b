/**
 * Reads JSON as mini-programs write it. Some of their values must be written as decimals, 120.0 and not 120, which
 * are one number once they are read: `isDecimal` still knows.
 */
export function readMessage(text: string): unknown {
  if (!wholeDecimal.test(text)) return JSON.parse(text)
  const marked = text.replace(stringOrNumber, (token) =>
    /^[-\d].*[.eE]/.test(token) && Number.isInteger(Number(token)) ? `{"${mark}":${token}}` : token,
  )
  return JSON.parse(marked, function (this: object, key, value) {
    if (typeof value !== 'object' || value === null || !(mark in value)) return value
    const keys = decimals.get(this) ?? new Set()
    decimals.set(this, keys.add(key))
    return value[mark]
  })
}

/** Whether this value was written with a fraction or an exponent. */
export function isDecimal(values: object, key: string) {
  const value = (values as Record<string, unknown>)[key]
  return typeof value === 'number' && (!Number.isInteger(value) || decimals.get(values)?.has(key) === true)
}

/** The keys of an object whose whole numbers were written as decimals. */
const decimals = new WeakMap<object, Set<string>>()

const mark = ' written as a decimal'
/** Also found in texts, which then are read the longer way for nothing. */
const wholeDecimal = /\d(?:\.0+(?!\d)|(?:\.\d+)?[eE][+-]?\d)/
const stringOrNumber = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d+(?:\.\d+)?(?:[eE][+-]?\d+)?/g
