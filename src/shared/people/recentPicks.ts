import type { StaffContact } from '../../services/people/StaffContact'
import { perSession } from '../../state/Session'

/**
 * The last three people who were picked in one picker, the latest first. They last as long as the session.
 *
 *   const recent = recentPicks('signers')
 *   recent.add(person)
 *   recent.people
 */
export function recentPicks(picker: string) {
  const picks = allPicks().get(picker) ?? new RecentPicks()
  allPicks().set(picker, picks)
  return picks
}

const allPicks = perSession(() => new Map<string, RecentPicks>())

class RecentPicks {
  people: readonly StaffContact[] = []

  add(person: StaffContact) {
    const others = this.people.filter(({ staffId }) => staffId !== person.staffId)
    this.people = [person, ...others].slice(0, 3)
  }
}
