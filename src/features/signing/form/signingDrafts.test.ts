import { expect, test } from 'vitest'
import { DetailSignModel } from '../../../services/sign/DetailSignModel'
import { SessionStore } from '../../../state/Session'
import { signingDrafts } from './signingDrafts'

const text = {
  ...{ detail: new DetailSignModel({ textId: 9 }), type: 1, userProcessState: 0 },
  ...{ files: null, requestCaTypes: [], isReject: false },
}

const signIn = (userName: string) => {
  SessionStore.begin().userName = userName
}

test.each([
  ['an expired session comes back to its author', true, ['anna.b'], 'Đồng ý'],
  ['an expired session is hidden from other people, and then deleted', true, ['thuy.vu', 'anna.b'], ''],
  ['a session that was ended is deleted', false, ['anna.b'], ''],
])('a comment of %s', (_, isExpired, next, expected) => {
  signIn('anna.b')
  signingDrafts.keep(text, { comment: 'Đồng ý', answer: null, files: [] })
  SessionStore.current.isExpired = isExpired
  // The session of the sign-in page, where nobody is signed in.
  SessionStore.begin()
  for (const userName of next) {
    signIn(userName)
    if (userName !== next.at(-1)) expect(signingDrafts.read(text).comment).toBe('')
  }
  expect(signingDrafts.read(text).comment).toBe(expected)
})
