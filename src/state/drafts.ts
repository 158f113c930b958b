import { useEffect, useEffectEvent, useState } from 'react'
import { perSession } from './Session'

/**
 * What the person has filled in but not sent, by the name of the form. If the session expires, the drafts return when
 * the same person signs in again. If somebody else signs in, they are deleted.
 */
export const drafts = perSession((session): Drafts => {
  const authorId = session.user.employeeId
  const drafts: Drafts = new Map(interrupted?.authorId === authorId ? interrupted.drafts : [])
  interrupted = null
  session.own(() => {
    // Copy the drafts, because the forms are about to close, and then delete them.
    if (session.isExpired && drafts.size > 0) interrupted = { authorId, drafts: new Map(drafts) }
  })
  return drafts
})

/** The drafts of an expired session, until the next sign-in. */
let interrupted: { readonly authorId: number; readonly drafts: Drafts } | null = null

/** Called when the author of waiting drafts has signed out in another tab, or somebody else has signed in there. */
export function forgetWaitingDrafts() {
  interrupted = null
}

/**
 * Keeps the input of a form while the form is open. If the session expired before it was sent, `restore` gets it back:
 *
 *   const [text, setText] = useState('')
 *   useDraft(`direction ${reportId}`, text, setText)
 */
export function useDraft<Draft>(form: string, draft: Draft | '' | false, restore: (draft: Draft) => void) {
  // Keep using this session's drafts, because the next session may have begun when the form closes.
  const [kept] = useState(() => drafts())
  const begin = useEffectEvent(() => {
    if (kept.has(form)) restore(kept.get(form) as Draft)
  })
  useEffect(() => begin(), [])
  useEffect(() => {
    if (!draft) return
    kept.set(form, draft)
    return () => void kept.delete(form)
  }, [kept, form, draft])
}

type Drafts = Map<string, unknown>
