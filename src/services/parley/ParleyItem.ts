/** An opinion or initiative in Parley that a push message names. */
export interface ParleyItem {
  readonly featureId: string
  readonly textId: number
}
