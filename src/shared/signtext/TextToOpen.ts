import type { DetailFileAttach } from '../../services/files/DetailFileAttach'
import type { DetailSignModel } from '../../services/sign/DetailSignModel'

/** A text to sign, and where it was found: `{ textId, type: SignList.signature, subType: SignPart.toSign }`. */
export interface TextToOpen {
  readonly textId: number
  /** The list in which it lies. A text that comes from elsewhere knows it itself. */
  readonly type?: number | null
  /** The part of that list, by its first state. */
  readonly subType?: number | null
  /** What the person has done with it there. */
  readonly userProcessState?: number | null
  /** Nothing can be done with it here. */
  readonly readOnly?: boolean
  /** Where the person's opinion is asked: for which step, and the question. */
  readonly textSignNextId?: number | null
  readonly askOpinion?: string | null
  /** 1 when an opinion that was asked for also settles the person's own review. */
  readonly autoReview?: number | null
}

/** A text that the person is about to sign or to reject, with the words and files that they have read. */
export interface TextToSign {
  /** All else as it stands on the screen. */
  readonly detail: DetailSignModel
  /** Null where they have not come. */
  readonly files: DetailFileAttach | null
  /** As in `TextToOpen`. */
  readonly type: number
  /** What the person has done with it, or still has to. */
  readonly userProcessState: number
  /** The ways in which it may be signed; any where there are none. */
  readonly requestCaTypes: readonly number[]
  readonly isReject: boolean
}

/** "changed": it may have counted, or somebody else was faster. Nobody should call it signed. */
export type SignOutcome = 'signed' | 'rejected' | 'changed'
