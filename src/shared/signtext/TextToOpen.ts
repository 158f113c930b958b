import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'

/** A text to sign, and where it was found: `{ textId, type: SignList.signature, subType: SignPart.toSign }`. */
export interface TextToOpen {
  readonly textId: number
  /** The list that contains the text. If it isn't given, the text itself tells it. */
  readonly type?: number | null
  /** The part of that list, named by its first state. */
  readonly subType?: number | null
  /** What the person has done with the text in that list. */
  readonly userProcessState?: number | null
  /** People can only read the text here. */
  readonly readOnly?: boolean
  /** For a text on which the person is asked for an opinion: the step, and the question. */
  readonly textSignNextId?: number | null
  readonly askOpinion?: string | null
  /** 1 if the opinions that the person asks for also complete their own review. */
  readonly autoReview?: number | null
}

/** A text that the person is about to sign or to reject, with the words and files that they have read. */
export interface TextToSign {
  /** Title and description as people have read them, all else as it is now. */
  readonly detail: DetailSignModel
  /** Null if they haven't loaded. */
  readonly files: DetailFileAttach | null
  /** As in `TextToOpen`. */
  readonly type: number
  /** What the person has done with the text, or still has to do. */
  readonly userProcessState: number
  /** The ways in which the text may be signed. An empty list allows all. */
  readonly requestCaTypes: readonly number[]
  readonly isReject: boolean
}

/** "changed": the signature may have counted, or somebody else was faster. Don't call such a text signed. */
export type SignOutcome = 'signed' | 'rejected' | 'changed'
