/** An item of the sibling product. */
export interface ParleyItem {
  readonly featureId: string
  readonly textId: number
}
