import type { TextKey } from '../../ui_kit/texts/keys'

/** Returns the status of a step. Undefined if its `signatureType` is unknown. */
export function stepStatus(
  { state, signatureType }: Pick<Step, 'state' | 'signatureType'>,
  isClerkAssistant: boolean,
): StepStatus | undefined {
  if (state === 2) return { label: 'rejected', tone: 'rejected' }
  if (state === 4) return done[signatureType]
  const isReview = signatureType === 1 || signatureType === 4
  if (!isReview) return waiting[signatureType]
  return { label: isClerkAssistant ? 'waitting_review' : 'waiting_review_modality', tone: 'waitingReview' }
}

/** Returns the person's comment. Only finished steps have a comment, and some comments are hidden from the reader. */
export function stepComment(
  { state, hasCommentHidden, textComment }: Pick<Step, 'state' | 'hasCommentHidden' | 'textComment'>,
  t: (key: TextKey) => string,
) {
  if (state !== 2 && state !== 4) return ''
  return hasCommentHidden ? t('comment_hidden') : textComment || t('data_empty')
}

const done: Readonly<Record<number, StepStatus>> = {
  1: { label: 'reviewed_modality', tone: 'done' },
  2: { label: 'flashed_sign', tone: 'done' },
  3: { label: 'signed', tone: 'signed' },
  4: { label: 'reviewed', tone: 'done' },
}

const waiting: Readonly<Record<number, StepStatus>> = {
  2: { label: 'waiting_flash', tone: 'waiting' },
  3: { label: 'lable_waiting_sign_digital', tone: 'waiting' },
}

export interface StepStatus {
  readonly label: TextKey
  /** Decides the colour. On tablets, `waitingReview` has the same colour as `rejected`. */
  readonly tone: 'rejected' | 'signed' | 'done' | 'waiting' | 'waitingReview'
}

/** The values that steps of documents and steps of texts have in common. */
export interface Step<File = StepFile> {
  /** 2 is rejected and 4 is done. Any other step is still to be done. */
  readonly state: number
  /** 1 and 4 are reviews. 2 is a signature by initials ("ký nháy"), and 3 a digital signature. */
  readonly signatureType: number
  readonly fullName: string
  readonly positionName: string
  /** The person's picture as a data URI. "" if there is none. */
  readonly avatar: string
  readonly actionDate: string
  readonly textComment: string
  readonly hasCommentHidden: boolean | null
  readonly files: readonly File[]
}

export interface StepFile {
  readonly name: string
  /** In bytes. 0 if unknown. */
  readonly fileSize: number
}
