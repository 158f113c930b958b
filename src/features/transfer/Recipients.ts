import type { SysOrganization, UserRole } from '../../models/UserInfo'
import type { DocumentGroup } from '../../services/documents/DocumentGroup'
import { TransferRepository } from '../../services/documents/TransferRepository'
import { Ticked } from '../../state/Ticked'
import { type GroupMember, membersOf, sizeOf } from './groupMembers'

/**
 * A chosen unit or group. Members that people remove are only marked in `takenOut`, because the list of members loads
 * page by page.
 */
abstract class Recipients<Member> {
  readonly takenOut: Ticked<Member>
  /** The number of all members, with the removed ones. */
  abstract readonly size: number

  constructor(private readonly idOf: (member: Member) => number) {
    this.takenOut = new Ticked(idOf)
  }

  /** The number of members that get the document. */
  get count() {
    return this.size - this.takenOut.state.rows.length
  }

  get takenOutIds() {
    return this.takenOut.state.rows.map(this.idOf)
  }

  has(member: Member) {
    return !this.takenOut.state.ids.has(this.idOf(member))
  }
}

export class ChosenUnit extends Recipients<UserRole> {
  readonly managers: readonly UserRole[]

  /** `unit` contains its managers. Somebody with two roles is listed twice there. */
  constructor(readonly unit: SysOrganization) {
    super(({ sysUserId }) => sysUserId)
    this.managers = [...new Map(unit.listEmp.map((role) => [role.sysUserId, role])).values()]
  }

  get size() {
    return this.managers.length
  }
}

export class ChosenGroup extends Recipients<GroupMember> {
  readonly members

  constructor(
    readonly group: DocumentGroup,
    transfers = new TransferRepository(),
  ) {
    super(({ id }) => id)
    this.members = membersOf(group, transfers)
  }

  get size() {
    return sizeOf(this.group)
  }

  /** Returns the same choice for another form. The list of members ends with the form that shows it. */
  renewed() {
    const group = new ChosenGroup(this.group)
    group.takenOut.all(this.takenOut.state.rows)
    void group.fillUp()
    return group
  }

  /** Loads more members after some were removed, so that ten of them stay visible. */
  async fillUp() {
    const isShort = () => this.members.state.rows.filter((member) => this.has(member)).length < 10
    while (isShort() && (await this.members.loadMore()));
  }
}
