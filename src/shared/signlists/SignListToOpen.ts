export interface SignListToOpen {
  /** The `id` of one of the tabs in the person's record. */
  readonly listKind: number
  /**
   * The tab shows the part that contains the first of these statuses. By default it shows the same part as last time.
   */
  readonly statuses?: readonly number[]
}
