import { useEffect, useEffectEvent, useState } from 'react'
import { perSession } from './Session'

/**
 * What somebody has filled in and not sent yet, by the name of its form. Those of a session that has expired are there again
 * when their author signs in anew. Whoever signs in takes them over or wipes them out.
 */
export const drafts = perSession((session): Drafts => {
  const authorId = session.user.employeeId
  const drafts: Drafts = new Map(interrupted?.authorId === authorId ? interrupted.drafts : [])
  interrupted = null
  session.own(() => {
    // As they are now: the forms close next, and forget theirs.
    if (session.isExpired && drafts.size > 0) interrupted = { authorId, drafts: new Map(drafts) }
  })
  return drafts
})

/** Outlives its session for that one purpose. */
let interrupted: { readonly authorId: number; readonly drafts: Drafts } | null = null

/** Their author has signed out elsewhere, or somebody else is there now. */
export function forgetWaitingDrafts() {
  interrupted = null
}

/**
 * Keeps what is filled into a form as long as that is open. `restore` gets it, when it was interrupted:
 *
 *   const [text, setText] = useState('')
 *   useDraft(`direction ${reportId}`, text, setText)
 */
export function useDraft<Draft>(form: string, draft: Draft | '' | false, restore: (draft: Draft) => void) {
  // When the form closes, the next session may have begun.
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
