import type { CommentFile } from '../files/CommentFile'
import type { StaffContact } from '../people/StaffContact'

// What signatures and what belongs to them are asked for with. All goes out in this order.

export interface Signature {
  /** The number of one of the ways to sign. */
  readonly signType: number
  readonly comment: string
  readonly textId: number
  /** The `key` of the chosen answer; 0 where there is none to choose. */
  readonly voteResult: number
  readonly files: readonly CommentFile[]
  readonly by?: SigningDevice | undefined
}

/** What signs, where the person has to agree on a device. */
export interface SigningDevice {
  readonly deviceId: string
  /** Of a certificate of Intrust. */
  readonly caInfoId?: number | null
  readonly certificateNumber?: string | undefined
}

/** Of several texts together. */
export interface SignaturesOfTexts extends Pick<Signature, 'signType' | 'comment' | 'by'> {
  readonly textIds: readonly number[]
}

/** Of every text that is found so: signatures, or rejections. */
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
  /** How many at most. */
  readonly dataSize: number
}

/** Who signs after the present step. Those in one group sign side by side. */
export interface SignerOrder {
  readonly textId: number
  readonly signerGroups: readonly (readonly OrderedSigner[])[]
}

export interface OrderedSigner {
  readonly empVhrId: number
  /** Null for somebody who is new in the order. */
  readonly textProcessId: number | null
}

/** Hands the flash signature of a text to these people. */
export interface FlashSignHandover {
  readonly textId: number
  readonly comment: string
  readonly userInfos: readonly StaffContact[]
}
