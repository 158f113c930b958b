import type { SysOrganization } from '../../models/UserInfo'
import type { StaffContact } from '../../services/people/StaffContact'
import type { SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import type { TextKey } from '../../ui_kit/texts/keys'

/**
 * One thing that a filter asks for. An area lists what it offers in a table, over values of its own type, in
 * which null restricts nothing:
 *
 *   const rows: readonly FilterRow<ReportFilter>[] = [
 *     { label: 'time', kind: 'days', from: 'fromDate', to: 'toDate', faultOf: dateRangeFault },
 *     { label: 'sender_document', kind: 'person', field: 'sender' },
 *     { label: 'status_process', kind: 'radios', field: 'status', options },
 *   ]
 */
export type FilterRow<Values> = (
  | ChoiceRow<Values>
  | PersonRow<Values>
  | UnitRow<Values>
  | DaysRow<Values>
) & {
  /** Where it depends on another row whether it is asked for. */
  when?(values: Values): boolean
}

/**
 * One of several options: a few from a list, many by typing, or all in sight, below each other or in a grid. The
 * option for all has an id below 0; a grid without one gives up its choice by a second tap.
 */
export interface ChoiceRow<Values> {
  readonly kind: 'list' | 'search' | 'radios' | 'grid'
  readonly label: TextKey
  readonly field: FieldsOf<Values, number>
  readonly options: readonly SelectOption[]
  /** One of them is always chosen: there is none for all. */
  readonly isRequired?: boolean
}

export interface PersonRow<Values> {
  readonly kind: 'person'
  readonly label: TextKey
  readonly field: FieldsOf<Values, StaffContact>
}

export interface UnitRow<Values> {
  readonly kind: 'unit'
  readonly label: TextKey
  readonly field: FieldsOf<Values, SysOrganization>
}

export interface DaysRow<Values> {
  readonly kind: 'days'
  readonly label: TextKey
  readonly from: FieldsOf<Values, Date>
  readonly to: FieldsOf<Values, Date>
  /** None after it can be chosen. */
  readonly latestDate?: Date
  /** Why these days can't be searched. */
  faultOf?(values: Values): TextKey | null
}

/** Whether it can be applied. */
export const isSound = <Values>(rows: readonly FilterRow<Values>[], values: Values) =>
  rows.every((row) => row.kind !== 'days' || !row.faultOf?.(values))

type FieldsOf<Values, Value> = {
  [Field in keyof Values]: Values[Field] extends Value | null ? Field : never
}[keyof Values]
