import { equal } from './equality'

/**
 * Records: one table of fields makes the reader, the writer, the copy, the comparison and the text form.
 *
 *   export class Area extends record('Area', { areaId: int(-1), name: text() }) {}
 *   Area.fromJson({ areaId: 3 }).with({ name: 'B' }).toJson()
 */
export function record<const Table extends FieldTable>(
  name: string,
  table: Table,
  { prints = [] }: RecordOptions<Table> = {},
): RecordClass<Table> {
  const fields = Object.entries(table).map(([property, field]) => ({
    ...field,
    property,
    key: field.key ?? property,
  }))
  const compared = fields.filter((field) => field.compared !== false).map((field) => field.property)

  class Base {
    [property: string]: unknown

    constructor(values: Record<string, unknown> = {}) {
      for (const { property, initial } of fields) {
        const value = values[property]
        this[property] = value === undefined ? initial : value
      }
    }

    static fromJson(this: typeof Base, json: unknown) {
      if (typeof json !== 'object' || json === null || Array.isArray(json)) {
        throw new RecordError(name, 'an object', json)
      }
      const values: Record<string, unknown> = {}
      for (const { property, key, read, required } of fields) {
        const value = (json as Record<string, unknown>)[key]
        if (value !== undefined && value !== null) values[property] = read(value, `${name}.${key}`)
        else if (required) throw new RecordError(`${name}.${key}`, 'a value', value)
      }
      return new this(values)
    }

    static fromJsonString(this: typeof Base, json: string) {
      return this.fromJson(JSON.parse(json))
    }

    with(changes: Record<string, unknown>) {
      return new (this.constructor as typeof Base)({ ...this, ...changes })
    }

    equals(other: unknown) {
      return (
        other instanceof Base &&
        other.constructor === this.constructor &&
        compared.every((property) => equal(this[property], other[property]))
      )
    }

    toJson() {
      const json: Record<string, unknown> = {}
      for (const { property, key, write, omitted } of fields) {
        const value = this[property]
        if (value !== null) json[key] = write ? write(value) : value
        else if (!omitted) json[key] = null
      }
      return json
    }

    toString() {
      if (prints.length === 0) return name
      const shown = prints.map((entry, index) => {
        const [property, lead] = Array.isArray(entry) ? entry : [entry, `${index ? ', ' : ''}${entry}: `]
        return `${lead}${printed(this[property], table[property]?.print)}`
      })
      return `${name}(${shown.join('')})`
    }
  }
  Object.defineProperty(Base, 'name', { value: name })
  return Base as unknown as RecordClass<Table>
}

/** A value of another kind than the service promised. The message names the record and the key. */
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
/** A whole number from any number: the fraction is cut off. */
export const cutInt = (initial = 0): Field<number> => ({
  initial,
  read: (value, where) => Math.trunc(real().read(value, where)) + 0,
})
/** A number that is printed with its fraction: 2048 as "2048.0". */
export const real = (initial = 0): Field<number> => ({
  ...scalar(initial, 'a number', isNumber),
  print: (value) => (Number.isInteger(value) ? `${value}.0` : `${value}`),
})
/** Any JSON, carried as it came. */
export const json = <T = unknown>(initial: T = null as T): Field<T> => ({
  initial,
  read: (value) => value as T,
})

/** A record inside this one. */
export const child = <T extends RecordValue>(type: RecordType<T>): Field<T | null> => ({
  initial: null,
  read: (value) => type.fromJson(value) as T,
  write: (value) => (value as T).toJson(),
})

export const list = <T>(item: Field<T>): Field<readonly NonNullable<T>[]> => ({
  initial: [],
  read(value, where) {
    if (!Array.isArray(value)) throw new RecordError(where, 'a list', value)
    return value.map((entry, index) => item.read(entry, `${where}[${index}]`) as NonNullable<T>)
  },
  write: (value) => (item.write ? value.map((entry) => item.write?.(entry as T)) : value),
  print: (value) => `[${value.map((entry) => printed(entry, item.print as never)).join(', ')}]`,
})

// ---- what a field can say besides its kind ----

/** Absent stays absent: null here, null or no key in JSON. */
export const optional = <T>(field: Field<T>): Field<T | null> =>
  ({ ...field, initial: null }) as Field<T | null>
/** The key must be there. */
export const required = <T>(field: Field<T>): Field<T> => ({ ...field, required: true })
/** Another key in JSON than the property's name. */
export const named = <T>(key: string, field: Field<T>): Field<T> => ({ ...field, key })
/** Two records that differ in this field alone are equal. */
export const uncompared = <T>(field: Field<T>): Field<T> => ({ ...field, compared: false })
/** An absent value leaves its key out instead of writing null. */
export const omitted = <T>(field: Field<T>): Field<T> => ({ ...field, omitted: true })

export interface Field<T> {
  readonly initial: T
  /** Reads a value that is there; `where` names it in an error. */
  read(value: unknown, where: string): NonNullable<T> | T
  write?(value: T): unknown
  print?(value: T): string
  readonly key?: string
  readonly required?: boolean
  readonly compared?: boolean
  readonly omitted?: boolean
}

// biome-ignore lint/suspicious/noExplicitAny: a table mixes fields of all kinds
export type FieldTable = Readonly<Record<string, Field<any>>>

export type ValuesOf<Table extends FieldTable> = {
  readonly [Name in keyof Table]: Table[Name] extends Field<infer T> ? T : never
}

interface RecordOptions<Table> {
  /** The fields of the text form, in order; a pair gives the text that stands before the value. */
  prints?: readonly (Extract<keyof Table, string> | readonly [Extract<keyof Table, string>, string])[]
}

export interface RecordValue {
  toJson(): Record<string, unknown>
  toString(): string
  equals(other: unknown): boolean
}

/** A record's class, as a value: what reads a `T`. */
export type RecordType<T> = (new (values?: never) => T) & { fromJson(json: unknown): unknown }

interface Copyable<Table extends FieldTable> {
  with(changes: Partial<ValuesOf<Table>>): this
}

export interface RecordClass<Table extends FieldTable> {
  new (values?: Partial<ValuesOf<Table>>): ValuesOf<Table> & RecordValue & Copyable<Table>
  fromJson<T>(this: new (values?: Partial<ValuesOf<Table>>) => T, json: unknown): T
  fromJsonString<T>(this: new (values?: Partial<ValuesOf<Table>>) => T, json: string): T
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
