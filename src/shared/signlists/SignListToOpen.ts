export interface SignListToOpen {
  /** The `id` of one of the tabs in the person's record. */
  readonly listKind: number
  /** Opens the part that has the first of these states. By default the last part stays. */
  readonly statuses?: readonly number[]
}
