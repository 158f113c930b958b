export interface SignListToOpen {
  /** The `id` of one of the tabs in the person's record. */
  readonly listKind: number
  /** Shows only these; all of them when left out. */
  readonly statuses?: readonly number[]
}
