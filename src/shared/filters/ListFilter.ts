import type { TextKey } from '../../ui_kit/texts/keys'
import type { FormRow } from '../forms/FormRow'
import type { Faults } from '../forms/faults'

/** Describes the filter of a list: its fields, and what its buttons do. A value of null doesn't restrict the search. */
export interface ListFilter<Values> {
  readonly rows: readonly FormRow<Values>[]
  /** The values that the button "delete_filter" sets. */
  readonly cleared: Values
  /** Finds values with which the service would refuse the search. */
  faultsOf?(values: Values): Faults<Values>
  /** "search_now" by default. */
  readonly confirmLabel?: TextKey
  /** Whether clearing the filter also clears the keyword. Only for tablets. */
  readonly clearsKeyword?: boolean
  /** Whether the button "cancel" clears the filter. The button "delete_filter" is then left out. Only for tablets. */
  readonly isClearedByCancel?: boolean
}
