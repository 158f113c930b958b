import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'

/** A text to sign, and where it was found: `{ textId, type: SignList.signature, subType: SignPart.toSign }`. */
export interface TextToOpen {
  readonly textId: number
  /** The list from which the text is opened. By default this is the `tabId` of the text. */
  readonly type?: number | null
  /** The part of the list, identified by its first state. */
  readonly subType?: number | null
  /** What the person has done with the text: 0 means nothing yet, 2 rejected, 4 signed. */
  readonly userProcessState?: number | null
  /** People can only read the text here. */
  readonly readOnly?: boolean
  /** The step and the question, if the person is asked for an opinion on the text. */
  readonly textSignNextId?: number | null
  readonly askOpinion?: string | null
  /** 1 if the opinions that the person asks for also complete their own review. */
  readonly autoReview?: number | null
}

/** A text that the person is about to sign or to reject, with the words and files that they have read. */
export interface TextToSign {
  /** The latest data of the text, but with the title and the description that the person has read. */
  readonly detail: DetailSignModel
  /** Null if the files haven't loaded. */
  readonly files: DetailFileAttach | null
  /** The list in which the person has the text, such as `SignList.signature`. */
  readonly type: number
  /** 2 if the person has rejected the text, 4 if they have signed it. Otherwise it is still to be done. */
  readonly userProcessState: number
  /** The ways in which the text may be signed. An empty list allows all. */
  readonly requestCaTypes: readonly number[]
  readonly isReject: boolean
}

/** "changed": it is unclear whether the signature has counted, or somebody else was faster. */
export type SignOutcome = 'signed' | 'rejected' | 'changed'
