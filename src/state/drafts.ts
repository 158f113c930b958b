import { useEffect, useEffectEvent, useState } from 'react'
import { accountKey } from '../platform/Prefs'
import { perSession } from './Session'

/**
 * The input that the person hasn't sent yet, by the name of its form. If the session expires, the drafts return when
 * the same person signs in again. If somebody else signs in, they are deleted.
 */
export const drafts = perSession((session): Drafts => {
  const author = accountKey(session.userName)
  const drafts: Drafts = new Map(interrupted?.author === author ? interrupted.drafts : [])
  interrupted = null
  session.own(() => {
    // Copy the drafts, because each form deletes its own when it closes.
    if (session.isExpired && drafts.size > 0) interrupted = { author, drafts: new Map(drafts) }
  })
  return drafts
})

/** The drafts of an expired session, until the next sign-in. */
let interrupted: { readonly author: string; readonly drafts: Drafts } | null = null

/** Deletes the drafts of an expired session, unless this account has written them. */
export function keepDraftsOnlyFor(account: string) {
  if (interrupted?.author !== account) interrupted = null
}

/**
 * Keeps the input of a form while the form is open. If the session expires meanwhile, `restore` receives the input when
 * the same person opens the form again:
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
