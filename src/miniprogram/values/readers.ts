import { isDecimal } from '../protocol/readMessage'

/**
 * How the values of an element or a message are read. A table names them; `read` gives them all, or fails with
 * `Unreadable`, and then that element or message alone is left out.
 *
 *   const slider = { min: or(number, 0), step: number, labels: required(list) }
 *   const { min, step, labels } = read(slider, attributes)
 *
 * A reader gives undefined for what is absent. Most take a value of another kind for an absent one; those called
 * strict refuse it.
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

/** With a value in place of an absent one. */
export const or =
  <Value, const Initial>(reader: Reader<Value>, initial: Initial): Reader<NonNullable<Value> | Initial> =>
  (values, key) =>
    reader(values, key) ?? initial

export const required =
  <Value>(reader: Reader<Value>): Reader<NonNullable<Value>> =>
  (values, key) =>
    reader(values, key) ?? refuse(key, 'is missing')

// ---- what counts as absent when it is of another kind ----

export const raw: Reader<unknown> = (values, key) => values?.[key]
export const text: Reader<string | undefined> = (values, key) => ofType('string', values?.[key])
/** The texts "true" and "false" are none. */
export const flag: Reader<boolean | undefined> = (values, key) => ofType('boolean', values?.[key])
/** Also from a text that holds one; the fraction is cut off. */
export const whole: Reader<number | undefined> = (values, key) => toWholeNumber(values?.[key])
/** Also from a text that holds one. */
export const number: Reader<number | undefined> = (values, key) => toNumber(values?.[key])

// ---- what must be of its kind ----

/** A reader for a value that must be of its kind when it is there. Without any values nothing can be read. */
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
/** Written without fraction and exponent: 120, not 120.0. */
export const strictWhole = strict((value, values, key) =>
  Number.isInteger(value) && !isDecimal(values, key) ? (value as number) : undefined,
)
/** Written with a fraction or an exponent: 120.0, not 120. */
export const strictDecimal = strict((value, values, key) =>
  isDecimal(values, key) ? (value as number) : undefined,
)
export const strictList = strict((value) =>
  Array.isArray(value) ? (value as readonly unknown[]) : undefined,
)
export const strictMap = strict(toMap)

/** A map with a table of its own. */
export const mapOf = <Table extends ReaderTable>(table: Table) =>
  strict((value) => {
    const values = toMap(value)
    return values && read(table, values)
  })

/** One of these names after any other word and a point: "Axis.horizontal". Another text is none of them. */
export const choice =
  <const Name extends string>(...names: readonly Name[]): Reader<Name | undefined> =>
  (values, key) => {
    const name = strictText(values, key)?.replace(/^\w+\./, '.')
    return names.find((other) => name === `.${other}`)
  }

/** One of these whole texts. */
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

/** Some values are JSON texts. */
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
