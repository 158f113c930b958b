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

/** Properties that most people have in common. */
export interface Traits {
  /** The leaders whom the person assists. */
  readonly leaderIds: readonly number[]
  /** Some people have no phone, mail or picture. */
  readonly mobile: string
  readonly email: string
  readonly hasPicture: boolean
  /** "1990-03-05" */
  readonly birthDate: string
  readonly birthPlace: string
  /** The phone whose SIM card holds a certificate, if there is one. */
  readonly caSimPhoneNumber: string
  readonly certificates: number
  /** Whether the person may sign a whole list at once. */
  readonly canApproveAll: boolean
  readonly isLocked: boolean
  /** Whether the person came after all documents and texts were invented. Newcomers don't appear in them. */
  readonly isNewcomer: boolean
}

export const hasRole = (person: Person, ...codes: RoleCode[]) =>
  person.roles.some(({ code }) => codes.includes(code))

export const isHead = (person: Person) => hasRole(person, 'LDDV', 'TTDV')
