import { expect, test } from 'vitest'
import { StaffContact } from '../../services/people/StaffContact'
import { SessionStore } from '../../state/Session'
import { recentPicks } from './recentPicks'

const picked = (...ids: readonly number[]) => {
  for (const staffId of ids) recentPicks('signers').add(new StaffContact({ staffId }))
  return recentPicks('signers').people.map(({ staffId }) => staffId)
}

test('only the last three people are kept, and a person who is picked again comes first', () => {
  expect(picked(1, 2, 3, 4)).toEqual([4, 3, 2])
  expect(picked(2)).toEqual([2, 4, 3])
  expect(recentPicks('others').people).toEqual([])
  SessionStore.begin()
  expect(recentPicks('signers').people).toEqual([])
})
