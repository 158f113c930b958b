import type { ReactNode } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../../services/people/StaffContact'
import type { SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * One thing that a form or a filter asks for. An area lists them in a table, over values of its own type, in which
 * null is a choice that nobody has made:
 *
 *   const rows: readonly FormRow<Leave>[] = [
 *     { label: 'boss', kind: 'person', key: 'leader', required: true },
 *     { label: 'content', kind: 'text', key: 'content', lines: 5, maxLength: 500, required: true },
 *     { label: 'time', kind: 'days', from: 'startDay', to: 'endDay' },
 *     { label: 'location', kind: 'list', key: 'placeId', options: ({ leader }) => placesOf(leader) },
 *   ]
 */
export type FormRow<Values> = FormInput<Values> & {
  /** What stands in it while it is empty. */
  readonly hint?: TextKey
  /** Marks it with a star. What is not required can be emptied again; what has to be filled in says the check. */
  readonly required?: boolean | ((values: Values) => boolean)
  /** Where it depends on others whether it is asked for. */
  when?(values: Values): boolean
  /** A line to itself unless told. On a phone two short ones share it, on a tablet four, or two long ones. */
  readonly width?: 'short' | 'long'
}

export type FormInput<Values> =
  | TextInput<Values>
  | ChoiceInput<Values, number>
  | ChoiceInput<Values, string>
  | TicksInput<Values>
  | BoxInput<Values>
  | PersonInput<Values>
  | UnitInput<Values>
  | DayInput<Values>
  | DaysInput<Values>
  | OwnInput<Values>

/** A number is typed in digits, and kept as they stand; that of a telephone may begin with a plus. */
export interface TextInput<Values> {
  readonly kind: 'text' | 'number' | 'phone' | 'email'
  readonly label: TextKey
  readonly key: KeysOf<Values, string>
  readonly maxLength?: number
  /** More than one make it a field for longer texts, which counts them up to `maxLength`. */
  readonly lines?: number
}

/**
 * One of several options: a few from a list, many by typing, or all in sight, below each other or in a grid. In a filter
 * one for all stands for null; a grid has it only where its options do.
 */
export interface ChoiceInput<Values, Id extends number | string> {
  readonly kind: 'list' | 'search' | 'radios' | 'grid'
  readonly label: TextKey
  readonly key: KeysOf<Values, Id>
  readonly options: Options<Values, Id>
}

/** Any number of options. Two rows may share a key: each changes only its own. */
export interface TicksInput<Values> {
  readonly kind: 'ticks'
  readonly label: TextKey
  readonly key: KeysOf<Values, readonly number[]>
  readonly options: Options<Values, number>
}

/** Holds or doesn't. Its label stands behind it. */
export interface BoxInput<Values> {
  readonly kind: 'box'
  readonly label: TextKey
  readonly key: KeysOf<Values, boolean>
}

export type PersonInput<Values> =
  | {
      readonly kind: 'person'
      readonly label: TextKey
      readonly key: KeysOf<Values, StaffContact>
      /** As the field shows it: the full name unless told. */
      nameOf?(person: StaffContact): string
    }
  | {
      readonly kind: 'people'
      readonly label: TextKey
      readonly key: KeysOf<Values, readonly StaffContact[]>
    }

export type UnitInput<Values> = {
  readonly label: TextKey
  /** As the field shows it: the name unless told. */
  nameOf?(unit: SysOrganization): string
} & (
  | { readonly kind: 'unit'; readonly key: KeysOf<Values, SysOrganization> }
  | { readonly kind: 'units'; readonly key: KeysOf<Values, readonly SysOrganization[]> }
)

export interface DayInput<Values> {
  readonly kind: 'day'
  readonly label: TextKey
  readonly key: KeysOf<Values, Date>
  readonly earliestDate?: Date
  readonly latestDate?: Date
}

export interface DaysInput<Values> {
  readonly kind: 'days'
  readonly label: TextKey
  readonly from: KeysOf<Values, Date>
  readonly to: KeysOf<Values, Date>
  /** None after it can be chosen. */
  readonly latestDate?: Date
  /** What holds in place of days that nobody has chosen. */
  readonly usual?: { readonly fromDate: Date; readonly toDate: Date }
}

/** What no other kind draws. Without a label it stands alone. */
export interface OwnInput<Values> {
  readonly kind: 'own'
  readonly label?: TextKey
  /** Under which the check tells its fault. */
  readonly key?: keyof Values
  draw(field: OwnField<Values>): ReactNode
}

export interface OwnField<Values> {
  readonly values: Values
  readonly hasError: boolean
  onChange(changes: Partial<Values>): void
}

export type Options<Values, Id> =
  readonly SelectOption<Id>[] | ((values: Values) => readonly SelectOption<Id>[])

type KeysOf<Values, Value> = {
  [Key in keyof Values]: Values[Key] extends Value | null ? Key : never
}[keyof Values]
