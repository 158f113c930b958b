import { containsEnumName, type UserRole } from '../../models/UserInfo'
import { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'
import { MeetingRepository, type SystemParameter } from './MeetingRepository'

/** Whether the person may see the schedules of the bank's leaders. */
export const leaderScheduleAccess = perSession(
  ({ user }) =>
    new Loaded(async (signal) =>
      grantsAccess(user.userRoles, await new MeetingRepository().findParameters(signal)),
    ),
)

/**
 * Whether the roles give access. If the bank has a list of positions and the role has a position, the position decides.
 * Otherwise the code of the role does. "QLLHLD" always gives access.
 */
export const grantsAccess = (roles: readonly UserRole[], parameters: readonly SystemParameter[]) =>
  roles.some((role) =>
    parameters.length > 0 && role.positionCode
      ? parameters.some(({ value }) => value?.includes(role.positionCode))
      : containsEnumName([role], ['QLLHLD', 'ADMIN_LHLD']),
  ) || roles.some(({ sysRole }) => sysRole.code === 'QLLHLD')
