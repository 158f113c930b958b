/** An item of Parley. */
export interface ParleyItem {
  readonly featureId: string
  readonly textId: number
}
