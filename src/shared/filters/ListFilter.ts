import type { TextKey } from '../../ui_kit/texts/keys'
import type { FormRow } from '../forms/FormRow'
import type { Faults } from '../forms/faults'

/** The filter of a list: a table of fields over its values. A value of null doesn't restrict the search. */
export interface ListFilter<Values> {
  readonly rows: readonly FormRow<Values>[]
  /** The values after "delete_filter". */
  readonly cleared: Values
  /** Finds values with which the service would refuse the search. */
  faultsOf?(values: Values): Faults<Values>
  /** "search_now" by default. */
  readonly confirmLabel?: TextKey
  /** Whether clearing the filter also clears the keyword. Only for tablets. */
  readonly clearsKeyword?: boolean
  /** Whether "cancel" clears the filter. There is no "delete_filter" then. Only for tablets. */
  readonly isClearedByCancel?: boolean
}
