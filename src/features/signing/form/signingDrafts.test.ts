import { expect, test } from 'vitest'
import { UserInfo } from '../../../models/UserInfo'
import { DetailSignModel } from '../../../services/sign/DetailSignModel'
import { SessionStore } from '../../../state/Session'
import { signingDrafts } from './signingDrafts'

const text = {
  ...{ detail: new DetailSignModel({ textId: 9 }), type: 1, userProcessState: 0 },
  ...{ files: null, requestCaTypes: [], isReject: false },
}

const signIn = (employeeId: number) => {
  SessionStore.begin().user = new UserInfo({ employeeId })
}

test.each([
  ['an expired session comes back to its author', true, [1], 'Đồng ý'],
  ['an expired session is hidden from other people, and then deleted', true, [2, 1], ''],
  ['a session that was ended is deleted', false, [1], ''],
])('a comment of %s', (_, isExpired, next, expected) => {
  signIn(1)
  signingDrafts.keep(text, { comment: 'Đồng ý', answer: null, files: [] })
  SessionStore.current.isExpired = isExpired
  // The session of the sign-in page, where nobody is signed in.
  SessionStore.begin()
  for (const employeeId of next) {
    signIn(employeeId)
    if (employeeId !== next.at(-1)) expect(signingDrafts.read(text).comment).toBe('')
  }
  expect(signingDrafts.read(text).comment).toBe(expected)
})
