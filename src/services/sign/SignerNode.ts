/** A step in the order in which a text is signed. Those who sign side by side are the children of one. */
export interface SignerNode {
  /** 0 for a group, which has no name either. */
  readonly empVhrId: number
  readonly fullName: string
  readonly positionName: string
  /** Null for people who were added here, and for groups. */
  readonly textProcessId: number | null
  readonly children: readonly SignerNode[]
  /** The text has got so far; what is neither current nor pending lies behind it. */
  readonly isCurrent: boolean
  readonly isPending: boolean
  /** The person has signed. */
  readonly isSigned: boolean
}
