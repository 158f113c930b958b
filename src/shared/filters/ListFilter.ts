import type { TextKey } from '../../ui_kit/texts/keys'
import type { FormRow } from '../forms/FormRow'
import type { Faults } from '../forms/faults'

/** By what a list can be narrowed: a table of rows over values in which null restricts nothing. */
export interface ListFilter<Values> {
  readonly rows: readonly FormRow<Values>[]
  /** What "delete_filter" gives. */
  readonly cleared: Values
  /** Why the service would refuse to search for it. */
  faultsOf?(values: Values): Faults<Values>
  /** "search_now" unless told. */
  readonly confirmLabel?: TextKey
  /** In the tablet's panel the keyword is cleared with the filter. */
  readonly clearsKeyword?: boolean
  /** In the tablet's panel "cancel" clears the filter, and there is no "delete_filter". */
  readonly isClearedByCancel?: boolean
}
