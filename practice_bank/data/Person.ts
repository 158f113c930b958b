import type { Sex } from './names'
import type { RoleCode } from './roles'
import type { Unit } from './units'

/** A member of staff. People never change while the bank runs. */
export interface Person extends Traits {
  readonly id: number
  /** Without the realm: "nam.le" for "member\nam.le". */
  readonly userName: string
  readonly realm: 'internal' | 'member'
  readonly fullName: string
  readonly sex: Sex
  readonly position: string
  readonly unit: Unit
  readonly roles: readonly { readonly code: RoleCode; readonly unit: Unit }[]
}

/** Properties that `usualTraits` in staff.ts sets for most people. */
export interface Traits {
  /** The leaders whom the person assists. */
  readonly leaderIds: readonly number[]
  /** `mobile` and `email` are "" for people who have none. */
  readonly mobile: string
  readonly email: string
  readonly hasPicture: boolean
  /** "1990-03-05" */
  readonly birthDate: string
  readonly birthPlace: string
  /** The number of the phone whose SIM card holds a certificate, or "". */
  readonly caSimPhoneNumber: string
  readonly certificates: number
  /** To sign a whole list at once, people need this and must also sign by authorisation (see `isSignUq`). */
  readonly canApproveAll: boolean
  readonly isLocked: boolean
  /** Newcomers were added later. They don't appear in invented documents and texts, so that these stay the same. */
  readonly isNewcomer: boolean
}

export const hasRole = (person: Person, ...codes: RoleCode[]) =>
  person.roles.some(({ code }) => codes.includes(code))

export const isHead = (person: Person) => hasRole(person, 'LDDV', 'TTDV')
