import { expect, test } from 'vitest'
import type { Session } from '../../../state/Session'
import { homeCards, shownCards } from './homeCards'

test('every card has a place on phones or tablets', () => {
  const person = { canViewVacationWork: true, user: { hasAnyRole: () => true } } as unknown as Session
  const shown = new Set([...shownCards('phone', person, true), ...shownCards('tablet', person, true)])
  expect(shown).toEqual(new Set(Object.keys(homeCards)))
})
