import type { StaffContact } from '../../services/people/StaffContact'
import { SessionStore } from '../../state/Session'

/**
 * The last three people who were picked in one picker, the latest first. They last as long as the session.
 *
 *   const recent = recentPicks('signers')
 *   recent.add(person)
 *   recent.people
 */
export const recentPicks = (picker: string) =>
  SessionStore.current.keep(`recent picks: ${picker}`, () => new RecentPicks())

class RecentPicks {
  people: readonly StaffContact[] = []

  add(person: StaffContact) {
    const others = this.people.filter(({ staffId }) => staffId !== person.staffId)
    this.people = [person, ...others].slice(0, 3)
  }
}
