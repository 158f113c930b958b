import type { SysOrganization, UserInfo } from '../../models/UserInfo'
import type { DocumentGroup } from '../../services/documents/DocumentGroup'
import type { TransferRepository } from '../../services/documents/TransferRepository'
import { PagedList } from '../../state/PagedList'

/** A person or a unit in a group. */
export interface GroupMember {
  /** The id that is sent if people remove this member. */
  readonly id: number
  readonly name: string
  readonly position: string
  /** 1 is male, everything else female. Null for a unit. */
  readonly sex: number | null
}

export const isOfPeople = ({ documentGroupType }: DocumentGroup) => documentGroupType === 1

export const sizeOf = (group: DocumentGroup) =>
  (isOfPeople(group) ? group.members : group.roleMembers)?.totalElements ?? 0

/**
 * Lists the members of a group, beginning with those that came with it. Each page that loads later is passed to
 * `found`.
 */
export function membersOf(
  group: DocumentGroup,
  transfers: TransferRepository,
  found?: (members: readonly GroupMember[]) => Promise<void>,
) {
  const list = new PagedList<GroupMember>({
    pageSize: 10,
    idOf: ({ id }) => id,
    async load(page, _, signal) {
      const groupId = group.groupId ?? 0
      const { rows, total = 0 } = isOfPeople(group)
        ? pageOf(await transfers.getGroupMembers(page, groupId, signal), memberOfPerson)
        : pageOf(await transfers.getGroupRoleMembers(page, groupId, signal), memberOfUnit)
      await found?.(rows)
      return { rows, total, hasMore: rows.length > 0 && (page.page + 1) * page.size < total }
    },
  })
  const total = sizeOf(group)
  const rows = firstOf(group)
  list.startWith({ rows, total, hasMore: rows.length < total })
  return list
}

/** The members that came with the group. */
export const firstOf = (group: DocumentGroup): readonly GroupMember[] =>
  isOfPeople(group)
    ? (group.members?.content ?? []).map(memberOfPerson)
    : (group.roleMembers?.content ?? []).map(memberOfUnit)

const pageOf = <Row>(
  { rows, total }: { rows: readonly Row[]; total?: number },
  memberOf: (row: Row) => GroupMember,
) => ({ rows: rows.map(memberOf), total })

const memberOfPerson = ({ employeeId, fullName, positionName, gender }: UserInfo): GroupMember => ({
  id: employeeId,
  name: fullName,
  position: positionName,
  sex: gender,
})

const memberOfUnit = ({ sysOrganizationId, pathName }: SysOrganization): GroupMember => ({
  id: sysOrganizationId,
  name: pathName,
  position: '',
  sex: null,
})
