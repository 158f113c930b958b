import type { DigitalSignBodyParams } from '../../services/sign/DigitalSignBodyParams'

/** Texts that were ticked to be signed together. */
export interface TextsToSign {
  /** The `id` of their tab. */
  readonly type: number
  /** In the order in which they were ticked. On phones, not more than the bank accepts at once. */
  readonly textIds: readonly number[]
  /** 0 if the bank's own authority can sign all these texts. Otherwise only the other authorities can. */
  readonly signType: number
}

/** All texts of a list, also those that aren't loaded. */
export interface ListToSign {
  readonly search: DigitalSignBodyParams
  readonly count: number
  /** Asks the bank whether the list now has texts that the person hasn't seen. */
  hasGrown(): Promise<boolean>
  readonly isReject?: boolean
}
