import { isDecimal } from '../protocol/readMessage'

/**
 * Readers take values from an element or a message. A table names the values, and `read` returns them all. If one is
 * wrong, `read` throws `Unreadable`, and only that element or message is left out.
 *
 *   const slider = { min: or(number, 0), step: number, labels: required(list) }
 *   const { min, step, labels } = read(slider, attributes)
 *
 * A reader returns undefined for a missing value. For most readers, a value of another kind counts as missing. Those
 * called strict refuse it.
 */
export type Reader<Value> = (values: JsonMap | undefined, key: string) => Value

export type JsonMap = Readonly<Record<string, unknown>>

export type ReaderTable = Readonly<Record<string, Reader<unknown>>>

export type ValuesOf<Table extends ReaderTable> = {
  readonly [Key in keyof Table]: Table[Key] extends Reader<infer Value> ? Value : never
}

export class Unreadable extends Error {}

export const read = <Table extends ReaderTable>(table: Table, values: JsonMap | undefined) =>
  Object.fromEntries(
    Object.entries(table).map(([key, reader]) => [key, reader(values, key)]),
  ) as ValuesOf<Table>

/** Returns `initial` for a missing value. */
export const or =
  <Value, const Initial>(reader: Reader<Value>, initial: Initial): Reader<NonNullable<Value> | Initial> =>
  (values, key) =>
    reader(values, key) ?? initial

export const required =
  <Value>(reader: Reader<Value>): Reader<NonNullable<Value>> =>
  (values, key) =>
    reader(values, key) ?? refuse(key, 'is missing')

// ---- a value of another kind counts as missing ----

export const raw: Reader<unknown> = (values, key) => values?.[key]
export const text: Reader<string | undefined> = (values, key) => ofType('string', values?.[key])
/** The texts "true" and "false" count as missing. */
export const flag: Reader<boolean | undefined> = (values, key) => ofType('boolean', values?.[key])
/** Also reads a text with a whole number. The fraction of a number is cut off. */
export const whole: Reader<number | undefined> = (values, key) => toWholeNumber(values?.[key])
/** Also reads a text with a number. */
export const number: Reader<number | undefined> = (values, key) => toNumber(values?.[key])

// ---- a value of another kind is refused ----

/** Makes a reader that refuses a value of another kind. It also throws if there are no `values` at all. */
export const strict =
  <Value>(
    convert: (value: unknown, values: JsonMap, key: string) => Value | undefined,
  ): Reader<Value | undefined> =>
  (values, key) => {
    if (!values) return refuse(key, 'has nothing to stand in')
    const value = values[key]
    if (value === undefined || value === null) return undefined
    return convert(value, values, key) ?? refuse(key, 'is of another kind')
  }

export const strictFlag = strict((value) => ofType('boolean', value))
export const strictText = strict((value) => ofType('string', value))
/** Reads a number that is written without fraction and exponent: 120, not 120.0. */
export const strictWhole = strict((value, values, key) =>
  Number.isInteger(value) && !isDecimal(values, key) ? (value as number) : undefined,
)
/** Reads a number that is written with a fraction or an exponent: 120.0, not 120. */
export const strictDecimal = strict((value, values, key) =>
  isDecimal(values, key) ? (value as number) : undefined,
)
export const strictList = strict((value) =>
  Array.isArray(value) ? (value as readonly unknown[]) : undefined,
)
export const strictMap = strict(toMap)

/** Reads a map with a table of its own. */
export const mapOf = <Table extends ReaderTable>(table: Table) =>
  strict((value) => {
    const values = toMap(value)
    return values && read(table, values)
  })

/** Reads one of `names` after any word and a point: "Axis.horizontal". Undefined for any other text. */
export const choice =
  <const Name extends string>(...names: readonly Name[]): Reader<Name | undefined> =>
  (values, key) => {
    const name = strictText(values, key)?.replace(/^\w+\./, '.')
    return names.find((other) => name === `.${other}`)
  }

/** Reads one of `names`. Undefined for anything else. */
export const oneOf =
  <const Name extends string>(...names: readonly Name[]): Reader<Name | undefined> =>
  (values, key) =>
    names.find((name) => name === values?.[key])

// ---- single values ----

export const isMap = (value: unknown): value is JsonMap =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

export function toMap(value: unknown) {
  return isMap(value) ? value : undefined
}

export function toWholeNumber(value: unknown): number | undefined {
  if (typeof value === 'number') return Math.trunc(value)
  const isWhole = typeof value === 'string' && /^\s*[-+]?(\d+|0x[\da-f]+)\s*$/i.test(value)
  if (!isWhole) return undefined
  const [, sign, digits] = /^\s*([-+]?)(.*)$/.exec(value) as unknown as [string, string, string]
  return Number(digits) * (sign === '-' ? -1 : 1)
}

export function toNumber(value: unknown): number | undefined {
  if (typeof value === 'number') return value
  if (typeof value !== 'string' || value.trim() === '' || /^\s*[-+]?0[xbo]/i.test(value)) return undefined
  const number = Number(value)
  return Number.isNaN(number) ? undefined : number
}

/** Parses a value that is a JSON text inside the message. */
export function parseJson(text: unknown): unknown {
  try {
    return JSON.parse(String(text))
  } catch {
    throw new Unreadable('This is no JSON')
  }
}

const ofType = <Type extends keyof Types>(type: Type, value: unknown) =>
  typeof value === type ? (value as Types[Type]) : undefined

interface Types {
  string: string
  boolean: boolean
}

function refuse(key: string, why: string): never {
  throw new Unreadable(`${key} ${why}`)
}
