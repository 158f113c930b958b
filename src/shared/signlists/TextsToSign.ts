import type { DigitalSignBodyParams } from '../../services/sign/DigitalSignBodyParams'

/** Texts that were ticked to be signed together. */
export interface TextsToSign {
  /** The `id` of the tab in which they lie. */
  readonly type: number
  /** In the order in which they were ticked; no more than the bank takes from a phone at once. */
  readonly textIds: readonly number[]
  /** In how far they can be signed together: 0 in every way. */
  readonly signType: number
}

/** All texts that a list shows. */
export interface ListToSign {
  /** What they were found with. */
  readonly search: DigitalSignBodyParams
  readonly count: number
  /** Asks the bank whether there are others by now than those that the person has seen. */
  hasGrown(): Promise<boolean>
  /** They are to be rejected. */
  readonly isReject?: boolean
}
