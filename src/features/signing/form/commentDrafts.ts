import { SessionStore } from '../../../state/Session'

/**
 * Comments that somebody has begun, until the bank has them. Several texts together have the number 0. Those of a
 * session that has expired are there again when their author has signed in anew.
 */
export const commentDrafts = {
  read: (textId: number, isReject: boolean) => drafts().get(keyOf(textId, isReject)) ?? '',
  keep: (textId: number, isReject: boolean, comment: string) =>
    void drafts().set(keyOf(textId, isReject), comment),
  /** Both: what is signed or rejected needs neither. */
  forget(textId: number) {
    for (const isReject of [false, true]) drafts().delete(keyOf(textId, isReject))
  },
}

const drafts = () => SessionStore.current.keep(commentDrafts, takeOver)

const keyOf = (textId: number, isReject: boolean) => `${isReject ? 'reject' : 'sign'} ${textId}`

/** Outlives its session for that one purpose. Whoever writes a comment next takes it over or wipes it out. */
let interrupted: { readonly authorId: number; readonly drafts: Map<string, string> } | null = null

function takeOver() {
  const session = SessionStore.current
  const authorId = session.user.employeeId
  const drafts = interrupted?.authorId === authorId ? interrupted.drafts : new Map<string, string>()
  interrupted = null
  session.own(() => {
    if (session.isExpired) interrupted = { authorId, drafts }
  })
  return drafts
}
