// biome-ignore-all lint/complexity/noThisInStatic: there it is the class that was declared from the record
import { equal } from './equality'

/**
 * Makes a class of records from a table of fields. The class reads and writes JSON, copies, compares and prints.
 *
 *   export class Area extends record('Area', { areaId: int(-1), name: text() }) {}
 *   Area.fromJson({ areaId: 3 }).with({ name: 'B' }).toJson()
 */
export function record<const Table extends FieldTable>(
  name: string,
  table: Table,
  { prints = [], parse = JSON.parse, prepare = (json) => json }: RecordOptions<Table> = {},
): RecordClass<Table> {
  const fields = Object.entries(table).map(([property, field]) => {
    const key = field.key ?? property
    return { ...field, property, key, where: `${name}.${key}` }
  })
  const comparedProperties = fields.filter((field) => field.compared !== false).map((field) => field.property)
  const fixedDefaults: Values = Object.fromEntries(fields.map((field) => [field.property, field.initial]))
  const computedDefaults = fields.filter((field) => field.initially)

  function defaultValues() {
    const values = { ...fixedDefaults }
    for (const { property, initially } of computedDefaults) values[property] = initially?.()
    return values
  }

  function withDefaults(given: Values) {
    const values = defaultValues()
    for (const { property } of fields) if (given[property] !== undefined) values[property] = given[property]
    return values
  }

  class Base {
    [property: string]: unknown

    /** `isComplete` means that no value is missing. */
    constructor(given: Values = {}, isComplete = false) {
      const values = isComplete ? given : withDefaults(given)
      // Thousands of rows are read at once. Copying a whole object is several times as fast as giving `this`
      // its properties one by one.
      // biome-ignore lint/correctness/noConstructorReturn: see above
      return { ...values, __proto__: new.target.prototype } as unknown as Base
    }

    static fromJson(this: typeof Base, json: unknown) {
      if (typeof json !== 'object' || json === null || Array.isArray(json)) {
        throw new RecordError(name, 'an object', json)
      }
      const found = prepare(json as Values)
      const values = defaultValues()
      for (const { property, key, where, read, required } of fields) {
        const value = found[key]
        if (value !== undefined && value !== null) values[property] = read(value, where)
        else if (required) throw new RecordError(where, 'a value', value)
      }
      return new this(values, true)
    }

    static fromJsonString(this: typeof Base, json: string) {
      return this.fromJson(parse(json))
    }

    static listFromJson(this: typeof Base, json: unknown) {
      return list(child(this as never)).read(json, name)
    }

    with(changes: Values) {
      return new (this.constructor as typeof Base)({ ...this, ...changes })
    }

    equals(other: unknown) {
      return (
        other instanceof Base &&
        other.constructor === this.constructor &&
        comparedProperties.every((property) => equal(this[property], other[property]))
      )
    }

    toJson() {
      const json: Values = {}
      for (const { property, key, write, omitted, unwritten } of fields) {
        if (unwritten) continue
        const value = this[property]
        if (value !== null) json[key] = write ? write(value) : value
        else if (!omitted) json[key] = null
      }
      return json
    }

    /** `JSON.stringify` calls this method. */
    toJSON() {
      return this.toJson()
    }

    toJsonText() {
      return JSON.stringify(this)
    }

    toString() {
      if (prints.length === 0) return name
      const parts = prints.map((entry, index) => {
        const separator = index > 0 ? ', ' : ''
        const [property, before] = Array.isArray(entry) ? entry : [entry, `${separator}${entry}: `]
        return before + printed(this[property], table[property]?.print)
      })
      return `${name}(${parts.join('')})`
    }
  }
  Object.defineProperty(Base, 'name', { value: name })
  return Base as unknown as RecordClass<Table>
}

/** Thrown for a value of another kind than expected. The message names the record and the key. */
export class RecordError extends TypeError {
  constructor(where: string, expected: string, found: unknown) {
    super(`${where}: expected ${expected}, found ${kindOf(found)}`)
    this.name = 'RecordError'
  }
}

// ---- the fields ----

export const text = (initial = ''): Field<string> => scalar(initial, 'a text', isText)
export const flag = (initial = false): Field<boolean> => scalar(initial, 'a truth value', isFlag)
/** A whole number; a fraction is refused. */
export const int = (initial = 0): Field<number> => scalar(initial, 'a whole number', isWhole)
/** A number whose fraction is cut off when it is read. */
export const cutInt = (initial = 0): Field<number> => ({
  initial,
  read: (value, where) => Math.trunc(real().read(value, where)) + 0,
})
/** A number that is printed with its fraction: 2048 as "2048.0". */
export const real = (initial = 0): Field<number> => ({
  ...scalar(initial, 'a number', isNumber),
  print: (value) => (Number.isInteger(value) ? `${value}.0` : `${value}`),
})
/** Any JSON, kept as it is. */
export const json = <T = unknown>(initial: T = null as T): Field<T> => ({
  initial,
  read: (value) => value as T,
})

/** A record as the value of a field. Null if it is missing. */
export const child = <T extends RecordValue>(type: RecordType<T>): Field<T | null> => laterChild(() => type)
/** Like `child`, but a missing record is replaced by one with all defaults. */
export const childOrEmpty = <T extends RecordValue>(type: RecordType<T>): Field<T> =>
  ({ ...child(type), initial: new type() }) as Field<T>
/**
 * Like `child`, for a class that is declared later or contains itself. TypeScript needs to know the type:
 * `laterChild((): RecordType<Unit> => Unit)`.
 */
export const laterChild = <T extends RecordValue>(type: () => RecordType<T>): Field<T | null> => ({
  initial: null,
  read: (value) => type().fromJson(value) as T,
  write: (value) => (value as T).toJson(),
})

export const list = <T>(item: Field<T>): Field<readonly NonNullable<T>[]> => ({
  initial: [],
  read(value, where) {
    if (!Array.isArray(value)) throw new RecordError(where, 'a list', value)
    return value.map((entry) => item.read(entry, where) as NonNullable<T>)
  },
  write: (value) => (item.write ? value.map((entry) => item.write?.(entry as T)) : value),
  print: (value) => `[${value.map((entry) => printed(entry, item.print as never)).join(', ')}]`,
})

/**
 * An object whose keys aren't known in advance. Entries that are null get the default of `item`. `JSON.parse` sorts
 * numeric keys: if their order matters, use `parseInOrder` instead.
 */
export const map = <T>(item: Field<T>): Field<ReadonlyMap<string, NonNullable<T>>> => ({
  initial: new Map(),
  read(value, where) {
    if (typeof value !== 'object' || Array.isArray(value)) throw new RecordError(where, 'an object', value)
    const entries = value instanceof Map ? [...value] : Object.entries(value as object)
    const read = (entry: unknown, key: string) =>
      (entry === null ? item.initial : item.read(entry, `${where}.${key}`)) as NonNullable<T>
    return new Map(entries.map(([key, entry]) => [key, read(entry, key)]))
  },
  write: (value) =>
    Object.fromEntries([...value].map(([key, entry]) => [key, item.write ? item.write(entry) : entry])),
})

// ---- further properties of a field ----

/** A value that may be missing. It is null then. */
export const optional = <T>(field: Field<T>): Field<T | null> =>
  ({ ...field, initial: null, initially: undefined }) as Field<T | null>
/** The key must be there, and must not be null. */
export const required = <T>(field: Field<T>): Field<T> => ({ ...field, required: true })
/** Uses another key in JSON than the name of the property. */
export const named = <T>(key: string, field: Field<T>): Field<T> => ({ ...field, key })
/** Two records that differ in this field alone are equal. */
export const uncompared = <T>(field: Field<T>): Field<T> => ({ ...field, compared: false })
/** Leaves out the key of a missing value, instead of writing null. */
export const omitted = <T>(field: Field<T>): Field<T> => ({ ...field, omitted: true })
/** Reads the value, but never writes it. */
export const unwritten = <T>(field: Field<T>): Field<T> => ({ ...field, unwritten: true })

export interface Field<T> {
  readonly initial: T
  /** Computes the default for each new record, instead of `initial`. */
  initially?(): T
  /** Reads a value that isn't missing. `where` names it in an error. */
  read(value: unknown, where: string): NonNullable<T> | T
  write?(value: T): unknown
  print?(value: T): string
  readonly key?: string
  readonly required?: boolean
  readonly compared?: boolean
  readonly omitted?: boolean
  readonly unwritten?: boolean
}

// biome-ignore lint/suspicious/noExplicitAny: a table mixes fields of all kinds
type FieldTable = Readonly<Record<string, Field<any>>>

type ValuesOf<Table extends FieldTable> = {
  readonly [Name in keyof Table]: Table[Name] extends Field<infer T> ? T : never
}

interface RecordOptions<Table> {
  /** The fields that `toString` prints, in order. A pair also contains the text before the value. */
  prints?: readonly (Extract<keyof Table, string> | readonly [Extract<keyof Table, string>, string])[]
  /** Reads the text of `fromJsonString`, in place of `JSON.parse`. */
  parse?: (text: string) => unknown
  /** Completes the JSON object before its keys are read. */
  prepare?: (json: Values) => Values
}

type Values = Record<string, unknown>

interface RecordValue {
  toJson(): Record<string, unknown>
  toJsonText(): string
  toString(): string
  equals(other: unknown): boolean
}

/** The class of the record `T`, which can read it from JSON. */
export type RecordType<T> = (new (values?: never) => T) & { fromJson(json: unknown): unknown }

interface Copyable<Table extends FieldTable> {
  with(changes: Partial<ValuesOf<Table>>): this
}

interface RecordClass<Table extends FieldTable> {
  new (values?: Partial<ValuesOf<Table>>): ValuesOf<Table> & RecordValue & Copyable<Table>
  fromJson<T>(this: new (values?: Partial<ValuesOf<Table>>) => T, json: unknown): T
  fromJsonString<T>(this: new (values?: Partial<ValuesOf<Table>>) => T, json: string): T
  /** Reads a JSON array: the items of a page, or a whole reply. */
  listFromJson<T>(this: new (values?: Partial<ValuesOf<Table>>) => T, json: unknown): readonly T[]
}

// ---- helpers ----

const isText = (value: unknown) => typeof value === 'string'
const isFlag = (value: unknown) => typeof value === 'boolean'
const isNumber = (value: unknown) => typeof value === 'number'
const isWhole = (value: unknown) => Number.isInteger(value)

function scalar<T>(initial: T, expected: string, accepts: (value: unknown) => boolean): Field<T> {
  return {
    initial,
    read(value, where) {
      if (!accepts(value)) throw new RecordError(where, expected, value)
      return value as T
    },
  }
}

function printed(value: unknown, print?: (value: never) => string): string {
  if (value === null || value === undefined) return 'null'
  if (print) return print(value as never)
  if (Array.isArray(value)) return `[${value.map((entry) => printed(entry)).join(', ')}]`
  if (value instanceof Map) {
    return `{${[...value].map(([key, entry]) => `${key}: ${printed(entry)}`).join(', ')}}`
  }
  const plain = typeof value === 'object' && Object.getPrototypeOf(value) === Object.prototype
  return plain ? printed(new Map(Object.entries(value))) : String(value)
}

function kindOf(value: unknown) {
  if (value === null || value === undefined) return 'nothing'
  if (Array.isArray(value)) return 'a list'
  if (typeof value === 'object') return 'an object'
  // The value itself may be private, so only its kind is told.
  return (
    { string: 'a text', number: 'a number', boolean: 'a truth value' }[typeof value as string] ?? typeof value
  )
}
