import type { CommentFile } from '../../../services/files/CommentFile'
import type { SignOptionChoice } from '../../../services/sign/SignConfiguration'
import { perSession } from '../../../state/Session'

/**
 * What somebody has begun to fill in, until the bank has it. Several texts together have the number 0. Those of a
 * session that has expired are there again when their author has signed in anew.
 */
export const signingDrafts = {
  read: (textId: number, isReject: boolean) => drafts().get(keyOf(textId, isReject)) ?? empty,
  keep: (textId: number, isReject: boolean, draft: SigningDraft) =>
    void drafts().set(keyOf(textId, isReject), draft),
  /** Both: what is signed or rejected needs neither. */
  forget(textId: number) {
    for (const isReject of [false, true]) drafts().delete(keyOf(textId, isReject))
  },
}

export interface SigningDraft {
  readonly comment: string
  readonly answer: SignOptionChoice | null
  readonly files: readonly CommentFile[]
}

const empty: SigningDraft = { comment: '', answer: null, files: [] }

type Drafts = Map<string, SigningDraft>

const keyOf = (textId: number, isReject: boolean) => `${isReject ? 'reject' : 'sign'} ${textId}`

/** Outlives its session for that one purpose. Whoever fills in a form next takes it over or wipes it out. */
let interrupted: { readonly authorId: number; readonly drafts: Drafts } | null = null

const drafts = perSession((session) => {
  const authorId = session.user.employeeId
  const drafts: Drafts = interrupted?.authorId === authorId ? interrupted.drafts : new Map()
  interrupted = null
  session.own(() => {
    if (session.isExpired) interrupted = { authorId, drafts }
  })
  return drafts
})
