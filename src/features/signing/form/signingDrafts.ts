import type { CommentFile } from '../../../services/files/CommentFile'
import type { SignOptionChoice } from '../../../services/sign/SignConfiguration'
import { drafts } from '../../../state/drafts'
import { isRejection, type ToSign, textIdsOf } from './ToSign'

/**
 * Keeps the input of a form until the bank has received it, even if the form is closed. Input for several texts is kept
 * for each of these texts. So it appears again if people later sign one of them together with other texts.
 */
export const signingDrafts = {
  read(toSign: ToSign) {
    const found = keysOf(toSign).map((key) => drafts().get(key) as SigningDraft | undefined)
    return found.find((draft) => draft !== undefined) ?? empty
  },
  keep(toSign: ToSign, draft: SigningDraft) {
    for (const key of keysOf(toSign)) drafts().set(key, draft)
  },
  /** Deletes the drafts for signing and for rejecting, because the text needs neither any more. */
  forget(toSign: ToSign) {
    for (const isReject of [false, true]) {
      for (const key of keysOf(toSign, isReject)) drafts().delete(key)
    }
  },
}

export interface SigningDraft {
  readonly comment: string
  readonly answer: SignOptionChoice | null
  readonly files: readonly CommentFile[]
}

const empty: SigningDraft = { comment: '', answer: null, files: [] }

/** Returns a key for each text. A whole list has the id 0. */
function keysOf(toSign: ToSign, isReject = isRejection(toSign)) {
  const ids = textIdsOf(toSign)
  const list = 'type' in toSign ? toSign.type : ''
  const kind = `${isReject ? 'reject' : 'sign'} ${'detail' in toSign ? 'one' : 'several'} ${list}`
  return (ids.length > 0 ? ids : [0]).map((id) => `${kind} ${id}`)
}
