import type { CommentFile } from '../files/CommentFile'
import type { StaffContact } from '../people/StaffContact'

// The bodies of calls about signatures. Write the properties in this order, as the services expect them.

export interface Signature {
  /** The way to sign: one of `SignType`. */
  readonly signType: number
  readonly comment: string
  readonly textId: number
  /** The `key` of the chosen answer. 0 if there are no answers to choose from. */
  readonly voteResult: number
  readonly files: readonly CommentFile[]
  readonly by?: SigningDevice | undefined
}

/** The device on which the person has to agree, and its certificate. */
export interface SigningDevice {
  readonly deviceId: string
  /** Only for a certificate of Intrust. */
  readonly caInfoId?: number | null
  readonly certificateNumber?: string | undefined
}

export interface SignaturesOfTexts extends Pick<Signature, 'signType' | 'comment' | 'by'> {
  readonly textIds: readonly number[]
}

/** Signatures or rejections for all texts that this search finds. */
export interface SignaturesOfList extends Pick<Signature, 'signType' | 'comment'> {
  /** The `id` of the tab. */
  readonly processSign: number
  readonly isReject: boolean
  /** "2024-03-05" */
  readonly fromDate: string
  readonly toDate: string
  readonly keyword: string
  readonly states: readonly number[]
  readonly priorities: readonly number[]
  /** The largest number of texts. */
  readonly dataSize: number
}

/** The people who sign after the present step. Those in one group sign side by side. */
export interface SignerOrder {
  readonly textId: number
  readonly signerGroups: readonly (readonly OrderedSigner[])[]
}

export interface OrderedSigner {
  readonly empVhrId: number
  /** Null for a person who is new in the order. */
  readonly textProcessId: number | null
}

/** Asks these people to initial the text (a "flash signature"). */
export interface FlashSignHandover {
  readonly textId: number
  readonly comment: string
  readonly userInfos: readonly StaffContact[]
}
