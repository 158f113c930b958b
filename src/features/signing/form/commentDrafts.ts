import { SessionStore } from '../../../state/Session'

/** Comments that somebody has begun, until the bank has them. Several texts together have the number 0. */
export const commentDrafts = {
  read: (textId: number, isReject: boolean) => drafts().get(keyOf(textId, isReject)) ?? '',
  keep: (textId: number, isReject: boolean, comment: string) =>
    void drafts().set(keyOf(textId, isReject), comment),
  /** Both: what is signed or rejected needs neither. */
  forget(textId: number) {
    for (const isReject of [false, true]) drafts().delete(keyOf(textId, isReject))
  },
}

const drafts = () => SessionStore.current.keep(commentDrafts, () => new Map<string, string>())

const keyOf = (textId: number, isReject: boolean) => `${isReject ? 'reject' : 'sign'} ${textId}`
