import { UserRoles } from './enumerations'
import type { UserInfo } from './UserInfo'
import type { UserOrgRoles } from './UserOrgRoles'

/**
 * Returns the role that decides what the screens offer: leader, otherwise assistant, otherwise clerk, otherwise staff.
 */
export function roleKindOf(user: UserInfo, orgRoles: UserOrgRoles): UserRoles {
  if (user.hasAnyRole([UserRoles.lddv, UserRoles.ttdv])) return UserRoles.lddv
  if (orgRoles.hasFlagAndList) return UserRoles.tl
  return user.hasAnyRole([UserRoles.vt]) ? UserRoles.vt : UserRoles.nv
}

/** Whether the person is a clerk who also assists a leader. */
export const isVtAssistant = (user: UserInfo, orgRoles: UserOrgRoles) =>
  user.hasAnyRole([UserRoles.vt]) && orgRoles.hasFlagAndList

/**
 * Whether the person works outside the head office, which is unit 8497. Only people in the head office have some
 * functions, and see the colours of deadlines.
 */
export function isUserOutsideUnit8497(user: UserInfo | null) {
  const unit = user?.organizationEntity.path.split('/')[3]?.trim() ?? ''
  return unit !== '' && unit !== '8497'
}
