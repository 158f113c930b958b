import type { ReactNode } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../../services/people/StaffContact'
import type { SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * Describes one field of a form or a filter. `Values` is the type of all values in the form. A value of null means that
 * nothing was chosen:
 *
 *   const rows: readonly FormRow<Leave>[] = [
 *     { label: 'boss', kind: 'person', key: 'leader', required: true },
 *     { label: 'content', kind: 'text', key: 'content', lines: 5, maxLength: 500, required: true },
 *     { label: 'time', kind: 'days', from: 'startDay', to: 'endDay' },
 *     { label: 'location', kind: 'list', key: 'placeId', options: ({ leader }) => placesOf(leader) },
 *   ]
 */
export type FormRow<Values> = FormInput<Values> & {
  /** Shown in the field while it is empty. */
  readonly hint?: TextKey
  /**
   * Marks the field with a star. People can't clear their choice in a required field, only change it. This doesn't
   * check whether the field is filled in: `faultsOf` does.
   */
  readonly required?: boolean | ((values: Values) => boolean)
  /** Returns whether the field is shown. By default it always is. */
  when?(values: Values): boolean
  /**
   * By default, a field has a line to itself. On phones, two short fields share a line. On tablets, four short or two
   * long fields share a line.
   */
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

/** A `number` takes only digits and is kept as text. A `phone` may also begin with a plus. */
export interface TextInput<Values> {
  readonly kind: 'text' | 'number' | 'phone' | 'email'
  readonly label: TextKey
  readonly key: KeysOf<Values, string>
  readonly maxLength?: number
  /** More than one line makes a field for longer texts, which counts the letters up to `maxLength`. */
  readonly lines?: number
}

/**
 * A field in which people choose one of several options. Use `list` for a few options, and `search` for many. `radios`
 * and `grid` show all options at once. In filters, all kinds except `grid` also have an option for "all", which sets
 * null.
 */
export interface ChoiceInput<Values, Id extends number | string> {
  readonly kind: 'list' | 'search' | 'radios' | 'grid'
  readonly label: TextKey
  readonly key: KeysOf<Values, Id>
  readonly options: Options<Values, Id>
}

/**
 * A field in which people tick any number of options. Two fields may have the same `key`. Each of them then changes
 * only its own options.
 */
export interface TicksInput<Values> {
  readonly kind: 'ticks'
  readonly label: TextKey
  readonly key: KeysOf<Values, readonly number[]>
  readonly options: Options<Values, number>
}

/** A check box, followed by its label. */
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
      /** The name that the field shows. By default it is the full name. */
      nameOf?(person: StaffContact): string
    }
  | {
      readonly kind: 'people'
      readonly label: TextKey
      readonly key: KeysOf<Values, readonly StaffContact[]>
    }

export type UnitInput<Values> = {
  readonly label: TextKey
  /** The name that the field shows. By default it is the name of the unit. */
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
  /** Later days can't be chosen. */
  readonly latestDate?: Date
  /** The days that apply as long as nobody has chosen others. */
  readonly usual?: { readonly fromDate: Date; readonly toDate: Date }
}

/** A field with a control of its own, which `draw` returns. */
export interface OwnInput<Values> {
  readonly kind: 'own'
  readonly label?: TextKey
  /** The key under which `faultsOf` returns the fault of this field. */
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
