/** A step in the order of the signers. People who sign side by side are the `children` of a group. */
export interface SignerNode {
  /** 0 for a group, which has no name either. */
  readonly empVhrId: number
  readonly fullName: string
  readonly positionName: string
  /** Null for groups, and for people who were added but not saved yet. */
  readonly textProcessId: number | null
  readonly children: readonly SignerNode[]
  /** Whether it is this step's turn. A step that is neither current nor pending is over. */
  readonly isCurrent: boolean
  readonly isPending: boolean
  readonly isSigned: boolean
}
